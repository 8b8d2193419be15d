/*
 * Checks the rules for a declaration of a hospital stay: when it counts as a partner stay, when
 * its context is complete, and what is finally sent. The stays start from the empty draft and
 * change just the answers under test. The last test runs both sending steps in their order, first
 * adding the member and then converting the fields.
 */
import type { MemberData } from '@core/model/member/member-data';
import { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';
import { type Hospitalization, emptyDeclaration, updateFieldsForHospitalisationDeclaration } from './declaration-draft';
import { completeDeclaration, checkIfFormIsFilled, isPartnerStay } from './declaration-rules';

const stayWith = (answers: Partial<Hospitalization>) => ({ ...emptyDeclaration().hospitalization, ...answers });

describe('the declaration of a hospital stay', () => {
  it.each([
    [RoomType.single, '17/04/2026', true],
    [RoomType.single, '15/04/2026', false],
    [RoomType.shared, '15/06/2026', false],
    [RoomType.single, '', false],
    [RoomType.single, '99/99/2026', false],
  ])('judges a stay in room %s from %s as a partner stay: %s', (roomType, startDate, isPartner) => {
    const stay = stayWith({ roomType, startDate, singleRoomPartner: true, commonRoomPartner: false });
    // Sixty days after 17 April is 16 June, which is past the given 15 June, so the stay counts.
    // From 15 April the limit is 14 June, which is too early.
    expect(isPartnerStay(stay, new Date('2026-06-15T12:00:00Z'))).toBe(isPartner);
  });

  it.each<[Partial<Hospitalization>, boolean]>([
    [{}, false],
    [{ hospitalizationReason: 'Fracture' }, true],
    [{ hospitalizationReason: 'AUTRES' }, false],
    [{ hospitalizationReason: 'Autre', hospitalizationReasonComment: 'Chute' }, true],
    [{ hospitalizationReason: 'Fracture', accidentDate: '01/06/2026' }, false],
  ])('takes the context %j as whole: %s', (answers, isWhole) => {
    // 'AUTRES' matches in capitals too and then asks for a comment. An accident date alone marks
    // an accident, which also needs its type.
    expect(checkIfFormIsFilled(stayWith(answers))).toBe(isWhole);
  });

  it.each([
    [{ mobile: '0470' }, { email: '', phoneNumber: '0470' }],
    [{}, { type: '', email: '', phoneNumber: '' }],
  ])('sends the contact data %j, "/" for what does not apply, and leaves the draft whole', (member, contact) => {
    // The reason is empty and needs no comment, so the old comment must be dropped and go out as
    // '/'.
    const hospitalization = stayWith({ singleRoomPartner: true, hospitalizationReasonComment: 'Of an earlier reason' });
    const draft = { ...emptyDeclaration(), hospitalization };
    const sent = updateFieldsForHospitalisationDeclaration(completeDeclaration(draft, member as MemberData));
    expect(sent.contact).toEqual(contact);
    expect(sent.hospitalization).toEqual(
      stayWith({ accidentDate: '/', hospitalizationContext: '/', hospitalizationReasonComment: '/' }),
    );
    // The conversion deletes and overwrites fields, so this proves that it works on a copy.
    expect(hospitalization).toMatchObject({ singleRoomPartner: true, accidentDate: '' });
  });
});
