import { catchLinkTaps } from './catch-link-taps';

describe('catchLinkTaps', () => {
  afterEach(() => vi.restoreAllMocks());

  it.each([
    ['<a href="https://velora.example/"><b id="tap"></b></a>', ['https://velora.example/ _blank']],
    ['<a id="tap" href=" HTTP://velora.example/" download></a>', ['https://velora.example/ _blank']],
    ['<map><area id="tap" href="tel:025550112"></map>', ['tel:025550112 _self']],
    ['<a id="tap" href="/its-me-login"></a>', []],
    ['<a id="tap" href=""></a>', []],
    ['<a id="tap" href="other-app://pay"></a>', []],
  ])('keeps the web view from following %s', (markup, opened) => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const root = Object.assign(document.createElement('div'), { innerHTML: markup });
    catchLinkTaps(root);
    const target = root.querySelector('#tap')!;
    target.addEventListener('click', event => event.stopPropagation());

    const isFollowed = target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
    expect(isFollowed).toBe(false);
    expect(open.mock.calls.map(([address, name]) => `${address} ${name}`)).toEqual(opened);
  });
});
