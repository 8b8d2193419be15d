import { ignoreSecondTaps } from './ignore-second-taps';

describe('ignoreSecondTaps', () => {
  const root = document.createElement('div');
  root.innerHTML = `
    <div class="ion-page"><b id="row"></b><ion-footer><b id="next"></b></ion-footer></div>
    <div class="ion-page"><b id="send"></b></div>`;
  const reached: string[] = [];
  root.addEventListener('click', ({ target }) => reached.push((target as Element).id));
  ignoreSecondTaps(root);
  let now = 0;

  const send = (event: Event, id: string) => {
    Object.defineProperty(event, 'timeStamp', { value: now });
    root.querySelector(`#${id}`)!.dispatchEvent(event);
  };
  const tap = (id: string, { detail = 1, clientX = 0 } = {}) => {
    send(new Event('touchstart', { bubbles: true }), id);
    now += 80;
    send(new MouseEvent('click', { bubbles: true, detail, clientX }), id);
  };

  // An iPhone counts no taps, so only the first case has a count.
  it.each([
    ['a counted second tap on another page', 'send', { pause: 900, detail: 2 }, false],
    ['a quick second tap on another page', 'send', { pause: 300 }, false],
    ['a tap on another page a moment later', 'send', { pause: 600 }, true],
    ['a quick tap at another place', 'send', { pause: 300, clientX: 90 }, true],
    ['a quick second tap on the same button', 'next', { pause: 300 }, false],
    ['a quick second tap in the body of the page', 'row', { pause: 300 }, true],
  ])('%s', (_case, id, { pause, ...second }, counts) => {
    now += 10_000;
    reached.length = 0;
    tap('next');
    now += pause;
    tap(id, second);
    expect(reached).toEqual(counts ? ['next', id] : ['next']);
  });

  it('lets an impatient member through half a second after the tap that counted', () => {
    now += 10_000;
    reached.length = 0;
    ['next', 'send', 'send', 'send'].forEach(id => {
      tap(id);
      now += 200;
    });
    expect(reached).toEqual(['next', 'send']);
  });
});
