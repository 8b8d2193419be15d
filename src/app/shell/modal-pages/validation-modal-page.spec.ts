import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { useApp } from '@testing/test-session';
import { ValidationModalPage } from './validation-modal-page';

const { GO_BACK, REDIRECTION, CLOSE_MODAL_AND_NAVIGATE, CLOSE_MODAL_AND_NAVIGATE_ROOT, OTHER } = ButtonAction;

describe('ValidationModalPage', () => {
  useApp('browser');

  afterEach(() => vi.restoreAllMocks());

  /** What a tap does, in order; the container closes when everything that follows the tap at once is done. */
  async function tap(btnActionData?: ButtonActionData): Promise<unknown[]> {
    const done: unknown[] = [];
    const note = (name: string) => (value?: unknown, options?: { queryParams?: object | null }) =>
      void done.push([name, value, options?.queryParams].filter(part => part !== undefined));
    const modals = TestBed.inject(MultiModalBaseService);
    const pages = TestBed.inject(NavController);
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/home');
    vi.spyOn(modals, 'goBack').mockImplementation(note('back'));
    vi.spyOn(modals, 'closeAllModals').mockImplementation(note('close'));
    vi.spyOn(pages, 'navigateForward').mockImplementation(async (...page) => !!note('forward')(...page));
    vi.spyOn(pages, 'navigateRoot').mockImplementation(async (...page) => !!note('root')(...page));

    const fixture = TestBed.createComponent(ValidationModalPage);
    fixture.componentRef.setInput('validationData', { primaryBottomBtnContent: 'OK', btnActionData });
    fixture.detectChanges();
    (fixture.nativeElement as HTMLElement).querySelector('ion-button')!.click();
    done.push('closed');
    modals.modalLeaveSubscription.next(undefined);
    await new Promise(resolve => setTimeout(resolve));
    return done;
  }

  it.each<[string, ButtonActionData | undefined, unknown[]]>([
    ['leaves the step', { action: GO_BACK }, [['back'], 'closed']],
    [
      'opens a route as the next step',
      { action: REDIRECTION, redirection: '/contact' },
      [['forward', '/contact', { asModal: true }], 'closed'],
    ],
    [
      'closes everything, and only then opens a page',
      { action: CLOSE_MODAL_AND_NAVIGATE, redirection: '/contact', args: { asModal: 1, data: 7 } },
      [['close'], 'closed', ['forward', '/contact', { asModal: true, data: 7 }]],
    ],
    [
      'closes everything, and only then goes to a new root',
      { action: CLOSE_MODAL_AND_NAVIGATE_ROOT, redirection: '/contact' },
      [['close'], 'closed', ['root', '/contact', { asModal: false }]],
    ],
    [
      'stays on the page that lies under the modal',
      { action: CLOSE_MODAL_AND_NAVIGATE_ROOT, redirection: '/home' },
      [['close', { action: CLOSE_MODAL_AND_NAVIGATE_ROOT, redirection: '/home' }], 'closed'],
    ],
    ['gives its action to the opener', { action: OTHER, args: 3 }, [['close', { action: OTHER, args: 3 }], 'closed']],
    ['closes without a value when it has no action', undefined, [['close'], 'closed']],
  ])('%s', async (_what, action, done) => {
    expect(await tap(action)).toEqual(done);
  });
});
