/*
 * Builds the rows for choosing a family member, either from the signed-in account alone or from
 * the ISI+ cards of the family. The account lists are ready at once, while the card list waits for
 * the gateway and then looks up each holder in the account. A row that can be chosen carries the
 * member's userId as its rowId, so that is what a page gets back, whichever list it shows.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { IsiCard } from '@core/model/isi/isi-card';
import type { MemberData } from '@core/model/member/member-data';
import { escapeMarkup } from '@core/rules/escape-markup';
import { fullName } from '@core/rules/full-name';
import { CurrentUserService } from '@core/store/current-user-service';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';
import { IsiService } from './isi-service';

const ARROW = './assets/icons/icon_arrow-right_dark.svg';

/** The groups of rows in which the user chooses a member of the family. There is no group when nobody is signed in. */
@Injectable({ providedIn: 'root' })
export class ListRegularService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly isiService = inject(IsiService);

  getListRegularGroupItemOfFamilyMembers(dividerTitle?: string): ListRegularGroup[] {
    const user = this.currentUserService.getUser();
    if (!user) {
      return [];
    }
    // A missing list counts as empty. Titulars are left out, because the rows made from this list
    // are all labelled as dependants.
    const dependants = (user.dependentMembers ?? []).filter(({ isTitular }) => !isTitular);
    // The user comes first, and has no description when not a titular.
    const rowsRegularData = [
      memberRow(user, user.isTitular ? 'PERSONAL-DATA.ME-AND-MY-FAMILY-PAGE.TITULAR' : undefined),
      ...dependants.map(member => memberRow(member, 'PERSONAL-DATA.ME-AND-MY-FAMILY-PAGE.DEPENDENT')),
    ];
    return [{ dividerTitle, rowsRegularData }];
  }

  /** The same members, without descriptions. */
  getListRegularGroupItemOfFamilyMembersWithArrow(dividerTitle?: string): ListRegularGroup[] {
    // Groups and rows are copied, and the description is overwritten after the spread; the arrow
    // is already there from memberRow.
    return this.getListRegularGroupItemOfFamilyMembers(dividerTitle).map(group => ({
      ...group,
      rowsRegularData: group.rowsRegularData?.map(row => ({ ...row, description: undefined })),
    }));
  }

  async getListRegularGroupItemOfIsiFamilyMembers(dividerTitle?: string): Promise<ListRegularGroup[]> {
    const user = this.currentUserService.getUser();
    if (!user) {
      return [];
    }
    // The user's own userId serves as the niss of the request. A failed request rejects the
    // promise, so the caller has to catch it.
    const cards = await firstValueFrom(this.isiService.getFamilyIsiCards(user.userId));
    // There is one row per card, in the order of the answer, so dependants without a card do not
    // appear.
    return [{ dividerTitle, rowsRegularData: cards.map(card => this.cardHolderRow(card)) }];
  }

  /** A holder who is no member of the account cannot be selected, so a tap would show somebody else's card. */
  private cardHolderRow(card: IsiCard): RowRegularData {
    const member = this.currentUserService.getMemberByNiss(String(card.niss));
    // Spreading undefined adds no keys, so for an unknown holder both the arrow and the rowId are
    // absent.
    return {
      text: escapeMarkup(fullName(card)),
      leftPictogram: './assets/icons/icon_isi-plus_accent.svg',
      ...(member && { rightPictogram: ARROW, rowId: member.userId }),
    };
  }
}

function memberRow(member: MemberData, description: string | undefined): RowRegularData {
  return {
    text: escapeMarkup(fullName(member)),
    description,
    leftPictogram: './assets/icons/icon_me_accent.svg',
    rightPictogram: ARROW,
    rowId: member.userId,
  };
}
