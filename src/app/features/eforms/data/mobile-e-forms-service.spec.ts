import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import type { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import { MemberState } from '@core/store/member-state';
import texts from '../../../../../public/assets/translation/fr.json' with { type: 'json' };
import { MobileEFormsService } from './mobile-e-forms-service';

const child = (formId: number) => ({ formId, label: `Formulaire ${formId}`, isDraftDisabled: false });

describe('MobileEFormsService', () => {
  let service: MobileEFormsService;

  function visit(thematic: string | undefined, eFormsListRoute?: string): void {
    if (thematic) {
      service.setEFormsContext({ thematic: thematic as EFormsThematic, eFormsListRoute });
    }
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    TestBed.inject(TranslateService).setTranslation('fr', texts);
    service = TestBed.inject(MobileEFormsService);
  });

  it.each([
    [undefined, undefined, '/e-forms/forms-list'],
    ['DOMI', undefined, '/e-forms/forms-list'],
    ['CIT', undefined, '/e-forms/cert-forms-list'],
    ['SANT', undefined, '/e-forms/refund-forms-list'],
    ['SANT', '/own', '/own'],
  ])('finds the list of the thematic %s with the route %s', (thematic, ownRoute, route) => {
    visit(thematic, ownRoute);
    expect(service.getEFormsListRoute()).toBe(route);
  });

  it.each([
    [' domi ', 'EFORMS.VALIDATE.TILE', 'EFORMS-DOMI.VALIDATE.TILE'],
    ['VFAM', 'EFORMS.VALIDATE.TILE', 'EFORMS.VALIDATE.TILE'],
    [undefined, 'EFORMS.VALIDATE.TILE', 'EFORMS.VALIDATE.TILE'],
    ['DOMI', 'EFORMS.VALIDATE', 'EFORMS.VALIDATE'],
    ['SANT', 'EFORMS-SUMMARY.TITLE', 'EFORMS-SUMMARY.TITLE'],
  ])('with the thematic "%s" reads %s as %s', (thematic, key, variant) => {
    visit(thematic);
    expect(service.computeTranslationKeyDependingThematic(key)).toBe(variant);
  });

  it('hands out chained forms in order, and forgets them with the context at sign-off', () => {
    visit('SANT');
    service.EnqueueNextForms([child(1), child(2)]);
    service.EnqueueNextForms([child(3), child(4)]);
    expect([1, 2, 3].map(() => service.DequeueNextForm()?.formId)).toEqual([1, 2, 3]);

    TestBed.inject(MemberState).clearAll();
    expect([service.DequeueNextForm(), service.getEFormsContext()]).toEqual([null, null]);
  });
});
