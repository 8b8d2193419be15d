/*
 * Follows document orders from the lookup of addresses to the texts on screen and the requests
 * sent. The tests run the real services against a simulated gateway and load the French
 * translations, so they check whole sentences, including articles and plurals. The last table
 * needs no session and stands outside the suite. Where a test sets a gateway answer, it has to do
 * so before the order service asks for the member.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ANNE, HUGO, JEAN, LEA, MARC } from '@local/national-numbers';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { MemberAddress, MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { useSignedInApp } from '@testing/test-session';
import texts from '../../../../../public/assets/translation/fr.json' with { type: 'json' };
import { initContentTextTemplateData } from './address-selection-records';
import { groupMembersByAddress } from './delivery-addresses';
import { otherAddressRequest } from './document-kinds';
import { DocumentOrderService } from './document-order-service';
import { documentsToOrder, europeanCardRow } from './order-documents-records';
import { isReplyAddress } from './reply-address';

describe('document orders', () => {
  const gateway = useSignedInApp();
  // Lets a test name just the fields that matter to it. The cast hides the others from the
  // compiler, so code that reads one of them gets undefined.
  const member = (fields: Partial<MemberData>) => fields as MemberData;
  // The street holds markup on purpose, so that the cards prove its escaping. The fields passed in
  // come last and override these defaults.
  const address = (fields: Partial<MemberAddress>) =>
    ({
      street: 'Rue <i>',
      houseNumber: '1',
      countryCode: 'B',
      postalCode: '5000',
      locality: 'Namur',
      ...fields,
    }) as MemberAddress;
  let translateService: TranslateService;

  // The texts are loaded by hand because the expectations below compare French words, not
  // translation keys.
  beforeEach(() => {
    translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('fr', texts);
    translateService.use('fr');
  });

  it('show one card for each letter box, with escaped names', () => {
    // The box numbers null and empty count as one letter box, so the first and the fourth member
    // share a card, and the two with box 2 share the other. The third member has no first name and
    // appears by surname alone.
    const groups = groupMembersByAddress([
      { member: member({ firstName: 'ANNE', lastName: 'DUPONT' }), address: address({ boxNumber: null }) },
      { member: member({ firstName: '<b>', lastName: 'x' }), address: address({ boxNumber: '2' }) },
      { member: member({ firstName: '', lastName: 'DUPONT' }), address: address({ boxNumber: '2' }) },
      { member: member({ firstName: 'léa', lastName: 'martin' }), address: address({ boxNumber: '' }) },
    ]);
    expect(initContentTextTemplateData(DocumentOrderType.Stickers, groups, translateService).contacts).toMatchObject([
      { text: 'Pour Anne D. et Léa M', description: 'Rue &lt;i&gt;, 1<br>B-5000 Namur' },
      { text: 'Pour &lt;b&gt; X. et Dupont', description: 'Rue &lt;i&gt;, 1/2<br>B-5000 Namur' },
    ]);
  });

  it('label the only address of a certificate form by its own type', () => {
    // With a single address, the description has to name the type that the address carries, here 2
    // for the secondary one, and not assume the legal address.
    const groups = [
      { members: [member({ firstName: 'Anne', lastName: 'Dupont' })], address: address({ addressType: '2' }) },
    ];
    expect(initContentTextTemplateData(DocumentOrderType.CIT, groups, translateService)).toMatchObject({
      title: 'ADDRESS-SELECTION.SUBTITLE-SEND-TO-ADDRESS-CIT',
      contacts: [{ text: 'Anne Dupont', description: expect.stringMatching(/^Adresse secondaire<br>Rue/) }],
    });
  });

  it("use the user's address for a member without one, and leave out strangers and failed lookups", async () => {
    // Four outcomes in one order: LEA gets an answer without addresses and falls back to the
    // user's, MARC's lookup fails and sets `hasFailed`, JEAN is not of the family, and HUGO ends
    // up at the same place as LEA. The two who remain form one group, in the order of selection.
    await gateway.answer({ match: `members/${LEA}$`, body: {} });
    await gateway.answer({ match: `members/${MARC}$`, status: 404, code: 'NOT_FOUND' });
    const selectedMembers = [LEA, JEAN, MARC, HUGO].map(userId => member({ userId }));
    const order = { documentTag: DocumentOrderType.CEAM, selectedMembers };
    const user = TestBed.inject(CurrentUserService).getUser()!;
    expect(await firstValueFrom(TestBed.inject(DocumentOrderService).findDestinations(order, user))).toMatchObject({
      groups: [{ members: [{ userId: LEA }, { userId: HUGO }], address: { locality: 'Etterbeek' } }],
      hasFailed: true,
    });
    // JEAN is filtered out before the lookups, so no request may carry that number.
    expect(await gateway.requests(new RegExp(JEAN))).toEqual([]);
  });

  it('find the addresses whose type comes as a number', async () => {
    // The house numbers differ on purpose: two addresses alike in all place fields would merge
    // into one group, and the second description would be missing. This `address` hides the helper
    // of the same name.
    const address = [1, 2].map(addressType => ({ addressType, houseNumber: `${addressType}` }));
    await gateway.answer({ match: `members/${LEA}$`, body: { member: { niss: LEA, addresses: { address } } } });
    const order = { documentTag: DocumentOrderType.CIT };
    const { groups } = await firstValueFrom(
      TestBed.inject(DocumentOrderService).findDestinations(order, member({ userId: LEA })),
    );
    expect(initContentTextTemplateData(order.documentTag, groups, translateService).contacts).toMatchObject([
      { description: expect.stringMatching(/^Adresse légale/) },
      { description: expect.stringMatching(/^Adresse secondaire/) },
    ]);
  });

  it.each([
    [DocumentOrderType.BimCertificate, 'kelo-bim', 'Kelo - Attestation BIM'],
    [DocumentOrderType.SNCBCErtificate, 'kelo-sncb', 'Kelo - Attestation SNCB'],
  ])('ask the desk for the %s of the selected member', async (documentTag, stickerRequestTag, title) => {
    const currentUserService = TestBed.inject(CurrentUserService);
    // The surname holds an apostrophe and markup: the brackets must arrive escaped, the apostrophe
    // as typed. It is set before the member is selected, because the request takes its names from
    // the selection.
    currentUserService.applyMemberInfo(LEA, { lastName: "D'<b>" });
    currentUserService.setSelectedMember(currentUserService.getMemberByNiss(LEA));
    await firstValueFrom(TestBed.inject(DocumentOrderService).send({ documentTag }, currentUserService.getUser()!));
    const description = `Nom: D'&lt;b&gt;<br/>Prénom: Léa<br/>Numéro de registre national: ${LEA}`;
    expect(await gateway.requests(/web-requests/)).toMatchObject([
      { body: { stickerRequestTag, oa: 319, webRequest: { title, description } } },
    ]);
  });

  it('word the request for another address with the right article', () => {
    // The rows follow the order in which the enum declares its members, so adding or moving one
    // changes the expected list. Each row holds the words after "Livraison", the article after
    // "livrer", and whether the legal address is explained. Without a professional status, CIT
    // keeps its ordinary label.
    const requests = Object.values(DocumentOrderType).map(documentTag => {
      const { subject, text, navCustomTitle } = otherAddressRequest({ documentTag }, translateService);
      return [/^Livraison (de \S+|d'\S+)/.exec(subject)![1], /livrer (\S+)/.exec(text!)![1], !!navCustomTitle];
    });
    expect(requests).toEqual([
      ['de vignettes', 'des', true],
      ['de certificat', 'le', false],
      ["d'enveloppes", 'des', false],
      ['de carte', 'la', true],
      ['de documents', 'des', true],
      ["d'une", 'une', false],
      ["d'une", 'une', false],
    ]);
    // Stickers do explain the legal address, so the missing key here is due to the third argument
    // alone.
    const withoutAddress = otherAddressRequest({ documentTag: DocumentOrderType.Stickers }, translateService, false);
    expect(withoutAddress).not.toHaveProperty('navCustomTitle');
  });

  it.each([
    [[true, true, true], 'DOCUMENT_CEAM', '3 cartes pour vous et votre famille'],
    [[false, true, true], 'DOCUMENT_CEAM', 'Une carte est manquante'],
    [[true, false, false], 'DOCUMENT_CEAM', '2 cartes sont manquantes'],
    [[false, false, false], 'DOCUMENT_CEAM', 'Aucune carte pour vous et votre famille'],
    [[false], 'DOCUMENT_TRAVEL_DOCUMENTS', "Vous n'avez pas de carte"],
    [[true], 'DOCUMENT_CEAM', "Afficher ma carte européenne d'assurance maladie (CEAM)"],
  ])('describe the European cards of a family with %j', (cards, rowId, words) => {
    // The first flag stands for the user and the others for the dependants. With true, false,
    // false, one card of three exists and two are reported missing. When nobody in a family has
    // one, the text says so instead of counting.
    const [user, ...dependentMembers] = cards.map(has =>
      member({ userId: ANNE, ceamExpirationDate: has ? new Date() : null }),
    );
    const row = europeanCardRow({ ...user, dependentMembers }, one => !!one.ceamExpirationDate, translateService);
    // The row carries its words in `description` or, failing that, in `text`, so the comparison
    // takes whichever is set.
    expect([row.rowId, translateService.instant(row.description ?? row.text!)]).toEqual([rowId, words]);
  });

  it('offer the certificate form to titulars only', () => {
    const kinds = (isTitular: boolean) =>
      documentsToOrder(member({ isTitular }), false).rowsRegularData!.map(row => row.rowId);
    // With the flag set, the certificate form takes the second place, right after the stickers.
    expect(kinds(false)).toEqual(['DOCUMENT_STICKER', 'DOCUMENT_TRAVEL_DOCUMENTS', 'DOCUMENT_BIM']);
    expect(kinds(true)[1]).toBe('DOCUMENT_CERTIFICATE_OF_INCAPACITY');
  });
});

// Spaces around the address are tolerated, but not inside it or in place of a bare address. One
// with a plus sign passes when it equals the member's own, whatever the case, and fails when it
// differs. A domain without a dot and an empty text are refused.
it.each([
  [' jean@x.be ', '', true],
  ['jean+mut@x.be', 'JEAN+MUT@X.BE', true],
  ['jean+mut@x.be', 'JEAN@X.BE', false],
  ['ecrire a jean@x.be', '', false],
  ['jean@exemple', '', false],
  ['jean@x.y be', '', false],
  ['', '', false],
])('the question form judges the address "%s" of a member whose own is "%s"', (typed, own, isAccepted) => {
  expect(isReplyAddress(typed, own)).toBe(isAccepted);
});
