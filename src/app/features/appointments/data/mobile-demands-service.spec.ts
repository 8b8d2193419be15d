/*
 * Checks how MobileDemandsService starts an order and how it describes one to the staff. The first
 * test replaces the navigation and reads the order back from DemandsService, where the next screen
 * would look for it. The second sends a real request to the test gateway and compares the text in
 * its body, using the app's own French translations.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { lastValueFrom } from 'rxjs';
import { ANNE, JEAN, LEA } from '@local/national-numbers';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { Country } from '@core/model/member/country';
import type { MemberData } from '@core/model/member/member-data';
import { DateUtils } from '@core/rules/date-utils';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import { useSignedInApp } from '@testing/test-session';
import texts from '../../../../../public/assets/translation/fr.json' with { type: 'json' };
import { MobileDemandsService } from './mobile-demands-service';

describe('MobileDemandsService', () => {
  const gateway = useSignedInApp();
  const member = (userId: string, names = {}) => ({ userId, ...names }) as MemberData;

  // Dependants lead to the choice of members, with nobody selected yet. A member without
  // dependants skips that screen: the order is for the signed-in member, unless a selection was
  // passed in, which is then kept.
  it.each([
    ['with dependants', [member(LEA)], [], '/demands/members-selection', []],
    ['alone', [], [], '/demands/address-selection', [ANNE]],
    ['alone, with a selection', [], [member(JEAN)], '/demands/address-selection', [JEAN]],
  ])('starts the order of a member %s', (_, dependants, selectedMembers, route, selected) => {
    const user = TestBed.inject(CurrentUserService).getUser()!;
    // The user object is changed in place, so the dependants must be set before the service is
    // called.
    user.dependentMembers = dependants;
    // The spy stops the real navigation and only records the route.
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);

    TestBed.inject(MobileDemandsService).redirectToMembersSelectionOrAddressSelection({
      documentTag: DocumentOrderType.Stickers,
      selectedMembers,
    });

    const order = TestBed.inject(DemandsService).getAddressSelectionData();
    expect(navigate).toHaveBeenCalledExactlyOnceWith(route);
    expect([order?.documentTag, order?.selectedMembers?.map(({ userId }) => userId)]).toEqual(['STICKERS', selected]);
    // The order holds members, whose data may include sign-in tokens; these must not end up in the
    // browser's session storage.
    expect(sessionStorage.getItem('addressSelectionData')).not.toMatch(/"(access|refresh)Token"/);
  });

  it('describes an order of travel documents in escaped lines, with today for a missing date', async () => {
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('fr', texts);
    translateService.use('fr');
    // The first name carries markup to show the order of the steps: upper case first, then
    // escaping, which gives "&lt;B&gt;" and not "&LT;B&GT;". The second member has no first name,
    // hence the two spaces after "MARTIN" in the expected text.
    const members = [member(ANNE, { lastName: "D'Hondt <b>", firstName: 'Zoé' }), member(LEA, { lastName: 'Martin' })];
    const country = { name: 'Trinité & Tobago' } as Country;

    // Neither an end date nor a reason is passed, so the description shows today's date and a "/"
    // in their place.
    await lastValueFrom(
      TestBed.inject(MobileDemandsService).getTravelDocuments(country, members, new Date(2026, 1, 5)),
    );

    const [{ body }] = await gateway.requests(/web-requests/);
    expect(body).toMatchObject({
      stickerRequestTag: 'kelo-voy',
      oa: 319,
      webRequest: {
        isComplaint: false,
        title: "App - Document : Formulaire de séjour à l'étranger",
        description:
          'Seulement pour le (ou les) bénéficiaire(s) suivant(s) :<br/>' +
          `D'HONDT &lt;B&gt; ZOÉ (${ANNE})<br/>MARTIN  (${LEA})<br/><br/>` +
          'Pays: Trinité &amp; Tobago<br/>' +
          `Du 05/02/2026 au ${DateUtils.toNumericDate(new Date())}<br/>` +
          'Motif/but du séjour: /<br/>',
      },
    });
  });
});
