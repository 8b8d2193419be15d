import { ignoreSecondTaps } from './ignore-second-taps';

describe('ignoreSecondTaps', () => {
  const root = document.createElement('div');
  root.innerHTML = `
    <div class="ion-page"><b id="row"></b><b id="next"></b><i data-single-tap><b id="delete"></b></i></div>
    <div class="ion-page" data-single-tap="bars">
      <ion-header><ion-buttons slot="end"><b id="confirm"></b></ion-buttons></ion-header>
      <b id="choice"></b><i data-single-tap><b id="preference"></b></i>
      <ion-footer><b id="send"></b></ion-footer>
    </div>
    <div class="ion-page"><ion-alert><b id="ok"></b></ion-alert></div>`;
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

  beforeEach(() => {
    now += 10_000;
    reached.length = 0;
  });

  // An iPhone counts no taps, so only the first case has a count.
  it.each([
    ['a counted second tap on another page', 'next', 'send', { pause: 900, detail: 2 }, false],
    ['a quick second tap on another page', 'next', 'send', { pause: 300 }, false],
    ['a tap on another page a moment later', 'next', 'send', { pause: 600 }, true],
    ['a quick tap at another place', 'next', 'send', { pause: 300, clientX: 90 }, true],
    ['a quick second tap on the same page', 'next', 'row', { pause: 300 }, true],
    ['a quick second tap in a marked place', 'delete', 'delete', { pause: 300 }, false],
    ['a quick second tap in the footer of a marked page', 'send', 'send', { pause: 300 }, false],
    ['a quick tap below a closed alert', 'ok', 'row', { pause: 300 }, false],
  ])('%s', (_case, one, other, { pause, ...second }, counts) => {
    tap(one);
    now += pause;
    tap(other, second);
    expect(reached).toEqual(counts ? [one, other] : [one]);
  });

  it('waits for a page that comes late', () => {
    tap('next');
    send(new Event('ionViewWillEnter'), 'send');
    now += 1200;
    tap('send');
    send(new Event('ionViewDidEnter'), 'send');
    now += 600;
    tap('send');
    now += 600;
    tap('send');
    expect(reached).toEqual(['next', 'send']);
  });

  it.each([
    ['a button in the footer must wait', 'send', 'ionViewDidEnter', false],
    ['a button in the header must wait', 'confirm', 'ionViewDidEnter', false],
    ['a button below a closed modal must wait', 'send', 'ionModalDidDismiss', false],
    ['what sends at a tap must wait', 'preference', 'ionViewDidEnter', false],
    ['a row counts', 'choice', 'ionViewDidEnter', true],
  ])('a moment after a late arrival, %s', (_case, id, arrival, counts) => {
    tap('next');
    now += 900;
    send(new Event(arrival), id);
    now += 300;
    tap(id);
    expect(reached).toEqual(counts ? ['next', id] : ['next']);
  });

  it('lets an impatient member through half a second after the tap that counted', () => {
    ['next', 'send', 'send', 'send'].forEach(id => {
      tap(id);
      now += 200;
    });
    expect(reached).toEqual(['next', 'send']);
  });
});
