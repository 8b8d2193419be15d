/*
 * Checks what leaving a form does to its answers, seen from outside: whether the member was asked,
 * which requests went to the gateway and whether answers were set aside. The helper `leave` builds
 * a page state, replaces the dialog with a scripted answer, runs the keeper once and returns these
 * effects as a list of words. The cases then compare that list for pairs of destination and
 * situation.
 */
import { TestBed } from '@angular/core/testing';
import { ANNE, LEA } from '@local/national-numbers';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { useSignedInApp } from '@testing/test-session';
import { SetAsideAnswersService } from '../../data/set-aside-answers-service';
import { EFormsServiceFactory } from '../../library/eforms-service-factory';
import { DraftKeeper } from './draft-keeper';
import { EFormsDialogs } from './e-forms-dialogs';
import { createPageState } from './e-forms-page-state';

const FORM = { niss: LEA, idForm: '101', idDraft: null };

interface Situation {
  isChanged?: boolean;
  idDocument?: string;
  isDraftDisabled?: boolean;
  submitting?: boolean;
  saveDraftIsLoading?: boolean;
}

describe('DraftKeeper', () => {
  const gateway = useSignedInApp();

  /** Léa's form is left for a screen that has already selected Anne. */
  async function leave(
    destination: string,
    situation: Situation,
    ask: EFormsDialogs['askSaveOrDelete'],
  ): Promise<string[]> {
    // The rest object holds `submitting` and `saveDraftIsLoading`, which are spread straight into
    // the page state. The named ones need a place of their own: the dirty flag, the template data
    // or the current form.
    const { isChanged, idDocument = '', isDraftDisabled = false, ...requestsUnderWay } = situation;
    const state = createPageState(TestBed.inject(EFormsServiceFactory), '');
    Object.assign(state, {
      formGenerated: true,
      ...requestsUnderWay,
      model: { ef: { a: 1 } },
      currentForm: { isDraftDisabled },
    });
    Object.assign(state.eFormsTemplateData, { idForm: '101', idDocument });
    if (isChanged) {
      state.form.markAsDirty();
    }
    const users = TestBed.inject(CurrentUserService);
    // The selected member differs from the form's owner on purpose: a request that took its number
    // from the selection would carry Anne's and fail the check on addresses below.
    users.setSelectedMember(users.getMemberByNiss(ANNE));
    const asked = vi.spyOn(TestBed.inject(EFormsDialogs), 'askSaveOrDelete').mockImplementation(ask);

    await TestBed.inject(DraftKeeper).saveDraftOrDeleteDocument(state, FORM, destination);
    const requests = await gateway.requests(/eform/);
    expect(requests.filter(({ address }) => !address.includes(LEA))).toEqual([]);
    // The order here is fixed and says nothing about timing. An answer put aside and then dropped
    // by a successful save leaves no "set aside", hence just "asked" and "PUT" for a changed form.
    return [
      ...(asked.mock.calls.length > 0 ? ['asked'] : []),
      ...requests.map(({ method }) => method),
      ...(TestBed.inject(SetAsideAnswersService).find(FORM) ? ['set aside'] : []),
    ];
  }

  // Columns are destination, situation, the dialog's answer and the expected effects. An undefined
  // answer stands for a dialog closed without a choice, which saves.
  it.each<[string, Situation, 'DELETE_DRAFT' | undefined, string[]]>([
    ['home', {}, undefined, []],
    ['home', { isChanged: true }, undefined, ['asked', 'PUT']],
    ['home', { isChanged: true }, 'DELETE_DRAFT', ['asked']],
    ['home', { idDocument: 'd' }, 'DELETE_DRAFT', ['asked', 'DELETE']],
    ['home', { idDocument: 'd', isDraftDisabled: true }, undefined, ['DELETE']],
    ['home', { isChanged: true, submitting: true }, undefined, []],
    ['home', { isChanged: true, saveDraftIsLoading: true }, undefined, ['set aside']],
    ['warnings', { isChanged: true }, undefined, ['PUT']],
    ['warnings', { idDocument: 'd' }, undefined, []],
    ['its-me-login', { isChanged: true, idDocument: 'd', isDraftDisabled: true }, undefined, []],
    ['unlock', { idDocument: 'd', isDraftDisabled: true }, undefined, []],
    ['unlock', { isChanged: true, submitting: true }, undefined, ['set aside']],
  ])('leaving for %s with %j and the answer %s: %j', async (destination, situation, choice, effects) => {
    expect(await leave(destination, situation, async () => choice)).toEqual(effects);
  });

  it('saves nothing when a sign-off has closed the question', async () => {
    // The session ends while the question is open, so the keeper finds another session number
    // afterwards and stops before tracking or saving.
    const signOff = async () => void TestBed.inject(MemberState).endSession();
    expect(await leave('home', { isChanged: true }, signOff)).toEqual(['asked']);
  });

  it('gives answers that were set aside to nobody else, to no other document, and not after a sign-off', async () => {
    await leave('unlock', { isChanged: true }, async () => undefined);
    const aside = TestBed.inject(SetAsideAnswersService);
    // Each entry overrides one part of the form's key. The last one changes nothing and proves
    // that the answers are there to be found.
    const others = [{ niss: ANNE }, { idForm: '102' }, { idDraft: 'd' }, {}];
    expect(others.map(other => aside.find({ ...FORM, ...other }))).toEqual([undefined, undefined, undefined, { a: 1 }]);

    TestBed.inject(MemberState).clearAll();
    expect(aside.find(FORM)).toBeUndefined();
  });
});
