import type { TranslateService } from '@ngx-translate/core';
import { isValid } from 'date-fns';
import { ButtonAction } from '@core/model/app/button-action';
import type { EuropeanCard } from '@core/model/member/european-card';
import type { MemberData } from '@core/model/member/member-data';
import { fullName } from '@core/rules/full-name';
import type { CurrentUser } from '@core/store/current-user';
import type { RowCallToActionData } from '@ui/components/row-call-to-action/row-call-to-action-data';

/** What is written on a European card. An unknown text is empty. */
export interface CardValues {
  name: string;
  firstName: string;
  birthDate: Date | null;
  niss: string;
  instituteNumber: string;
  institutionName: string;
  cardNumber: string;
  endDateCard: Date | null;
}

/** Each field that is empty on the card comes from its holder. */
export function completeCard(card: EuropeanCard, holder: MemberData): CardValues {
  return {
    name: card.name || holder.lastName || '',
    firstName: card.firstName || holder.firstName || '',
    birthDate: firstValid(card.birthDate, holder.birthDate),
    niss: card.niss || holder.userId || '',
    instituteNumber: card.instituteNumber ?? '',
    institutionName: card.institutionName ?? '',
    cardNumber: card.cardNumber ?? '',
    endDateCard: firstValid(card.endDateCard, holder.ceamExpirationDate),
  };
}

/** One row for the signed-in member, then one for each dependant. A valid card is shown, any other is ordered. */
export function getRowCallToActionData(
  user: CurrentUser,
  hasValidCard: (member: MemberData) => boolean,
  translateService: TranslateService,
): RowCallToActionData[] {
  const dependants = user.dependentMembers ?? [];
  if (dependants.length === 0) {
    const text = hasValidCard(user) ? 'ORDER_DOCUMENTS.CEAM.TITULAR-SHOW-CEAM' : 'EUROPEAN-CARD.TITLE';
    return [{ ...cardRow(user, hasValidCard(user)), text, description: undefined }];
  }
  return [
    { ...cardRow(user, hasValidCard(user)), text: `${fullName(user)} (${translateService.instant('SHARED.ME')})` },
    ...dependants.map(member => cardRow(member, hasValidCard(member))),
  ];
}

function cardRow(member: MemberData, isValidCard: boolean): RowCallToActionData {
  return {
    pictogram: './assets/icons/icon_european-card_accent.svg',
    text: fullName(member),
    description: isValidCard ? 'EUROPEAN-CARD.PACH-SHOW' : 'EUROPEAN-CARD.NO-CARD',
    isDescriptionRed: !isValidCard,
    button: isValidCard ? undefined : 'EUROPEAN-CARD.ORDER',
    rightPicto: isValidCard ? './assets/icons/icon_arrow-right_light.svg' : '',
    rightPartNoMinWidth: true,
    buttonAction: { action: isValidCard ? ButtonAction.SHOW_CEAM : ButtonAction.ORDER_EUROPEAN_CARD, args: { member } },
  };
}

function firstValid(...dates: (Date | null | undefined)[]): Date | null {
  return dates.find(date => isValid(date)) ?? null;
}
