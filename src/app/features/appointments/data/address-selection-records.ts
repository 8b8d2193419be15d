/*
 * Turns groups of members who share an address into the records of two screens: cards to read, or
 * radio items to choose from. Both take their title from the document kind and build their texts
 * as markup with `<br>` between the lines. Names and address parts are therefore escaped before
 * they are joined, and a new line of text must follow the same order.
 */
import type { TranslateService } from '@ngx-translate/core';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { MemberAddress, MemberData } from '@core/model/member/member-data';
import { escapeMarkup } from '@core/rules/escape-markup';
import { fullName } from '@core/rules/full-name';
import { titleCase } from '@core/rules/title-case';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { ContentTextData } from '@ui/templates/content-text/content-text-data';
import type { SystemFormRadioData } from '@ui/templates/system-form-radio/system-form-radio-data';
import { LEGAL_ADDRESS, hasType } from '@features/personal-data/data/addresses';
import type { MembersByAddress } from './delivery-addresses';
import { DOCUMENT_KINDS } from './document-kinds';

/**
 * Each pair holds the heading for one address first and for several second; the destructuring
 * below relies on that order.
 */
const HEADINGS = {
  form: ['ADDRESS-SELECTION.SUBTITLE-SEND-TO-ADDRESS-CIT', 'ADDRESS-SELECTION.SUBTITLE-SEND-TO-ADDRESSES-CIT'],
  others: ['ADDRESS-SELECTION.SUBTITLE-SEND-TO-ADDRESS', 'ADDRESS-SELECTION.SUBTITLE-SEND-TO-ADDRESSES'],
};

/** One card for each address. Without an address nothing can be ordered, and `titleWithoutAddress` says why. */
export function initContentTextTemplateData(
  tag: DocumentOrderType,
  groups: readonly MembersByAddress[],
  translateService: TranslateService,
  titleWithoutAddress = 'ADDRESS-SELECTION.NO-ADDRESS',
): ContentTextData {
  // Only CIT takes the `form` pair; the other tags share `others`.
  const [one, several] = tag === DocumentOrderType.CIT ? HEADINGS.form : HEADINGS.others;
  // The spread stands last because it overrides `title`. With no groups it adds nothing, so
  // `titleWithoutAddress` stays and there is no order button. One group gives the singular
  // heading, two or more the plural one. The button to deliver elsewhere is there in each case.
  return {
    navBarDetailsData: { title: DOCUMENT_KINDS[tag].title, defaultBackUrl: '/demands/order-documents' },
    contentIsGrey: true,
    centeredTitle: true,
    title: titleWithoutAddress,
    contacts: formatAddresses(tag, groups, translateService),
    secondaryButton: 'ADDRESS-SELECTION.DELIVER-ELSEWHERE',
    ...(groups.length > 0 && { title: groups.length > 1 ? several : one, primaryButton: 'SHARED.ORDER' }),
  };
}

/** The member chooses between the legal and the secondary address. */
export function initSystemFormRadioTemplateData(
  tag: DocumentOrderType,
  groups: readonly MembersByAddress[],
  translateService: TranslateService,
): SystemFormRadioData {
  // The value of an item is the address object itself, so the choice can be used without parsing
  // its text. Tags other than Envelopes get the CIT question.
  return {
    navBarDetailsData: { title: DOCUMENT_KINDS[tag].title, defaultBackUrl: '/home' },
    firstRadioData: {
      title:
        tag === DocumentOrderType.Envelopes
          ? 'ADDRESS-SELECTION.WHERE-TO-SENT-ENVELOPPES'
          : 'ADDRESS-SELECTION.WHERE-TO-SENT-CIT',
      selectItemsData: groups.map(group => ({
        text: formatEnvelopesAddress(group, translateService),
        value: group.address,
      })),
    },
    secondaryButtonText: 'ADDRESS-SELECTION.DELIVER-ELSEWHERE',
    primaryButtonText: 'SHARED.ORDER',
  };
}

function formatAddresses(
  tag: DocumentOrderType,
  groups: readonly MembersByAddress[],
  translateService: TranslateService,
): CtContactUsData[] {
  // A document for the user alone names one person and labels the address; other kinds name
  // everyone in the group.
  const format = DOCUMENT_KINDS[tag].isForUserAlone
    ? formattingForEnvelopesAndCIT
    : formattingForStickersAndTravelDocuments;
  return groups.map(group => ({
    pictogram: './assets/icons/icon_mailbox_accent.svg',
    ...format(group, translateService),
  }));
}

/**
 * The group needs at least one member, because the first one is destructured to start the
 * sentence.
 */
function formattingForStickersAndTravelDocuments(
  { members, address }: MembersByAddress,
  translateService: TranslateService,
): CtContactUsData {
  return { text: recipients(members, translateService), description: addressLines(address) };
}

/**
 * Names just the first member of the group, in full, and puts the kind of address above its lines.
 */
function formattingForEnvelopesAndCIT(
  { members, address }: MembersByAddress,
  translateService: TranslateService,
): CtContactUsData {
  return {
    text: escapeMarkup(fullName(members[0])),
    description: `${addressLabel(address, translateService)}<br>${addressLines(address)}`,
  };
}

/**
 * A radio item has one text, so the label, the name and the address lines are stacked in a single
 * string.
 */
function formatEnvelopesAddress({ members, address }: MembersByAddress, translateService: TranslateService): string {
  return [addressLabel(address, translateService), escapeMarkup(fullName(members[0])), addressLines(address)].join(
    '<br>',
  );
}

/** "Pour Anne D. et Léa M" */
function recipients([head, ...others]: MemberData[], translateService: TranslateService): string {
  // With a first name, the last name shrinks to its initial: Anne Dupont gives "Anne D". Without
  // one, the last name is kept whole so that the person is still named.
  const shortName = ({ firstName, lastName }: MemberData) => (firstName ? [firstName, lastName?.[0]] : [lastName]);
  // The first person seeds the sentence, with a dot after the name. Each further member wraps the
  // result so far as `first`, so three members nest two translations of SHARED.AND.
  return others.reduce<string>(
    (first, member) => translateService.instant('SHARED.AND', { first, second: nameMarkup(shortName(member)) }),
    `${nameMarkup([translateService.instant('SHARED.FOR'), ...shortName(head)])}.`,
  );
}

/**
 * Escaping comes last, so that `titleCase` sees plain words and not entities such as `&amp;`.
 */
function nameMarkup(words: (string | undefined)[]): string {
  return escapeMarkup(titleCase(joinKnown(words, ' ')));
}

/**
 * An address without the legal type is called secondary, whatever other type it has.
 */
function addressLabel(address: MemberAddress, translateService: TranslateService): string {
  return translateService.instant(
    hasType(address, LEGAL_ADDRESS) ? 'ADDRESS-SELECTION.MAIN-ADDRESS' : 'ADDRESS-SELECTION.SECONDARY-ADDRESS',
  );
}

/**
 * Rue Haute, 12, box 3, BE, 1000, Namur gives "Rue Haute, 12/3<br>BE-1000 Namur". Without a box
 * the first line ends in "12", and without a country code the second starts with "1000". The
 * `<br>` stays even if one line is empty.
 */
function addressLines({ street, houseNumber, boxNumber, countryCode, postalCode, locality }: MemberAddress): string {
  const building = joinKnown([street, joinKnown([houseNumber, boxNumber], '/')], ', ');
  const town = joinKnown([joinKnown([countryCode, postalCode], '-'), locality], ' ');
  return `${escapeMarkup(building)}<br>${escapeMarkup(town)}`;
}

/**
 * Drops null, undefined and empty strings before joining, so a missing part leaves no stray
 * separator. If nothing is known the result is an empty string, which an outer call drops in turn.
 */
function joinKnown(parts: (string | null | undefined)[], separator: string): string {
  return parts.filter(Boolean).join(separator);
}
