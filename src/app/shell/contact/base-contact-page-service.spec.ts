import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { BaseContactPageService, type ContactRequest } from './base-contact-page-service';
import { ContactAction } from './contact-page-params';

describe('openContact', () => {
  async function paramsAfter(request: ContactRequest) {
    const navigateForward = vi.fn();
    TestBed.configureTestingModule({
      providers: [provideTranslateService({ lang: 'fr' }), { provide: NavController, useValue: { navigateForward } }],
    });
    TestBed.inject(TranslateService).setTranslation('fr', { SUBJECT: 'Mon adresse' });
    const service = TestBed.inject(BaseContactPageService);
    await service.openContact(request);
    expect(navigateForward).toHaveBeenCalledExactlyOnceWith('/contact');
    return service.getContactPageParams();
  }

  it('offers a message and the phone, with a question made of keys or ready texts', async () => {
    const requestTag = CrmRequestTag.KELO_DATES_SEJOUR;
    expect(await paramsAfter({ subject: 'SUBJECT', text: 'Bonjour : ', requestTag })).toEqual({
      actionsToDisplay: ['CRM', 'PHONE'],
      defaultBackUrl: '/home',
      formCrmData: { formType: 'QUESTION', subject: 'Mon adresse', text: 'Bonjour : ', requestTag },
    });
  });

  it('lets the parameters of the caller win, and needs no text', async () => {
    const params = { actionsToDisplay: [ContactAction.PHONE], defaultBackUrl: '/refunds', differentPhoneNumber: '02' };
    expect(await paramsAfter({ subject: 'Adresse légale', ...params })).toEqual({
      ...params,
      formCrmData: { formType: 'QUESTION', subject: 'Adresse légale' },
    });
  });
});
