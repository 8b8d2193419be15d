/*
 * Checks where a tap on the button of a communication leads: to an address handed to
 * `window.open`, to a page handed to `NavController`, or nowhere. Both exits are replaced by
 * spies, and `tap` reports which one was used. A small route table decides which pages exist, and
 * the user set in `CurrentUserService` decides whether a member's page may open.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { BaseContactPageService } from '../contact/base-contact-page-service';
import { useApp } from '@testing/test-session';
import { CommunicationTemplateService } from './communication-template-service';

/**
 * Expected for an action word the service doesn't know, such as "MAP", which ends in the default
 * branch.
 */
const MAP = 'https://www.velora.example/fr/agences/carte';

describe('CommunicationTemplateService', () => {
  useApp();

  // Angular rejects a route that has neither a component, children nor a redirect, hence the
  // redirects to an empty path. "/nowhere" matches only the wildcard, which must not count as a
  // page.
  beforeEach(() => {
    const children = [{ path: 'refunds-list', redirectTo: '' }];
    TestBed.inject(Router).resetConfig([
      { path: '', pathMatch: 'full', redirectTo: 'splash' },
      ...['its-me-login', 'contact'].map(path => ({ path, redirectTo: '' })),
      { path: 'refunds', children },
      { path: '**', redirectTo: '' },
    ]);
  });
  // `window` outlives a single test, so its spy would otherwise carry recorded calls into the next
  // one.
  afterEach(() => vi.restoreAllMocks());

  /** What opened: an address outside the app, or a page of it. */
  async function tap(action: string | null, target?: string): Promise<unknown> {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    await TestBed.inject(CommunicationTemplateService).action({ contentText: 'Texte', action, target });
    // An external address comes back as a string, a page as the argument list of
    // `navigateForward`, and undefined means that neither was called.
    return open.mock.lastCall?.[0] ?? navigate.mock.lastCall;
  }

  // In the long mail row, "Subject" is found whatever its case, "A+" keeps its plus as %2B, the
  // copy recipient is dropped and the second subject loses to the first. In the row after it, the
  // line break becomes one blank, so "bcc:x" stays part of the subject.
  it.each([
    ['phone', '02/555.01 12', 'tel:025550112'],
    ['TELEPHONE', 'federation', 'tel:003281550317'],
    ['Lien', 'https://www.velora.example/', 'https://www.velora.example/'],
    ['HREF', 'javascript:alert(1)', undefined],
    ['e-mail', 'info@velora.example?bcc=x', 'mailto:info@velora.example'],
    [
      'MAIL',
      'info@velora.example?Subject=Été%20A+ ?&cc=x&body=1%0D%0A2&subject=y',
      'mailto:info@velora.example?subject=%C3%89t%C3%A9%20A%2B%20%3F&body=1%0D%0A2',
    ],
    ['MAIL', 'info@velora.example?subject=A%0D%0Abcc:x', 'mailto:info@velora.example?subject=A%20bcc%3Ax'],
    ['NavCtrl', '/refunds/refunds-list', ['/refunds/refunds-list', { queryParams: undefined }]],
    ['MODAL', 'refunds/refunds-list', ['refunds/refunds-list', { queryParams: { asModal: true } }]],
    ['NAVIGATE', '/nowhere', undefined],
    ['NAVIGATE', '', undefined],
    ['MODAL', '/its-me-login', undefined],
    ['NAVIGATE', '/refunds/100%', undefined],
    ['NAVIGATE', '/contact(other:page)', undefined],
    ['NAVIGATE', '//evil.example/refunds', undefined],
    ['NAVIGATE', 'https://evil.example/', undefined],
    ['MAP', undefined, MAP],
    ['DEEPLINKS', '/refunds/refunds-list', undefined],
    [null, 'https://www.velora.example/', undefined],
  ])('%s with %s', async (action, target, opened) => {
    // The user makes pages reachable at all, and the federation supplies the number for the
    // "federation" row.
    TestBed.inject(CurrentUserService).setUser({ userId: '85031500293', federation: 317 } as CurrentUser);
    // `toEqual` ignores undefined properties, so `{ queryParams: undefined }` also matches the
    // empty options of a page that isn't a modal.
    expect(await tap(action, target)).toEqual(opened);
  });

  it.each(['NAVIGATE', 'MODAL'])(
    '%s opens a page about the signed-in member, whoever was looked at last',
    async action => {
      const [user, child] = [{ userId: '85031500293' }, { userId: '12061710057' }];
      const currentUserService = TestBed.inject(CurrentUserService);
      currentUserService.setUser({ ...user, dependentMembers: [child] } as CurrentUser);
      // The child is selected before the tap, so the test passes only if the tap itself switches
      // back to the user.
      currentUserService.setSelectedMember(child);
      await tap(action, '/refunds/refunds-list');
      expect(currentUserService.getSelectedMember()).toMatchObject(user);
    },
  );

  it.each(['LINK', 'MAP'])('keeps the site of a %s button out of the window of the app', async action => {
    await tap(action, 'https://www.velora.example/');
    // With "noopener" the opened site gets no handle on the app's window. The address is left open
    // because "MAP" ignores its target.
    expect(window.open).toHaveBeenCalledWith(expect.any(String), '_blank', 'noopener');
  });

  it('opens only the contact page while nobody is signed in', async () => {
    // This page is in the route table, so only the absent user can be the reason for the refusal.
    expect(await tap('NAVIGATE', '/refunds/refunds-list')).toBeUndefined();
    expect(await tap('NAVIGATE', '/contact')).toEqual(['/contact']);
  });

  it('starts no call when no phone number is known', async () => {
    // "none" is not dialled but falls back to the federation's number, which is unknown without a
    // user.
    expect(await tap('PHONE', 'none')).toBeUndefined();
  });

  it('tells the contact page what to offer, whatever button leads there', async () => {
    const offer = {
      actionsToDisplay: ['EMAIL', 'PHONE'],
      emailSubject: 'CONTACT.DEFAULT-SUBJECT',
      defaultBackUrl: '/home',
    };
    const baseContactPageService = TestBed.inject(BaseContactPageService);
    for (const [action, target] of [['contact'], ['NAVIGATE', 'contact'], ['MODAL', '/contact']]) {
      // Emptied before each tap, so that the parameters found afterwards must come from that tap
      // and not from the previous round.
      baseContactPageService.setContactPageParams({});
      expect(await tap(action, target)).toEqual(['/contact']);
      expect(baseContactPageService.getContactPageParams()).toEqual(offer);
    }
    TestBed.inject(CurrentUserService).setUser({ userId: '85031500293' } as CurrentUser);
    // Once a user is signed in, the modal variant carries the offer in its query parameters;
    // without one, the loop above expects the plain page.
    expect(await tap('MODAL', '/contact')).toEqual(['/contact', { queryParams: { asModal: true, data: offer } }]);
  });
});
