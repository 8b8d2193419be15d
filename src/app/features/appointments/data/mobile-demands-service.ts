import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { WebRequestOrigin } from '@core/model/demand/web-request-origin';
import type { Country } from '@core/model/member/country';
import type { MemberData } from '@core/model/member/member-data';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { CurrentUserService } from '@core/store/current-user-service';
import { type AddressSelectionData, DemandsService } from '@core/store/demands-service';
import { CrmWebrequestService } from './crm-webrequest-service';
import { escapedLines } from './escaped-lines';

/** Starts a document order, and sends the order of travel documents to the customer desk. */
@Injectable({ providedIn: 'root' })
export class MobileDemandsService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly navController = inject(NavController);
  private readonly crmWebrequestService = inject(CrmWebrequestService);
  private readonly translateService = inject(TranslateService);
  private readonly demandsService = inject(DemandsService);

  /** A member without dependants has nobody to choose, and goes straight to the address. */
  redirectToMembersSelectionOrAddressSelection(order: AddressSelectionData): void {
    const user = this.currentUserService.getUser();
    if (user?.dependentMembers?.length) {
      this.continueOrder(order, '/demands/members-selection');
      return;
    }
    const selectedMembers = user && !order.selectedMembers?.length ? [user] : order.selectedMembers;
    this.continueOrder({ ...order, selectedMembers }, '/demands/address-selection');
  }

  /** The same request orders a European card and the forms of a bilateral convention. A missing date is today. */
  getTravelDocuments(
    country: Country,
    members: readonly MemberData[],
    startDate?: Date | null,
    endDate?: Date | null,
  ): Observable<true> {
    const text = (key: string): string => this.translateService.instant(key);
    const [start, end] = [startDate, endDate].map(date => DateUtils.toNumericDate(date ?? belgianNow()));
    const forWhom = escapedLines([text('VACATION.WEBREQUEST.FOR-MESSAGE')]) + this.getMembersForTravel(members);
    const stay = escapedLines([
      `${text('SHARED.COUNTRY')}: ${country.name}`,
      `${text('SHARED.OF')} ${start} ${text('SHARED.THE')} ${end}`,
      `${text('VACATION.WEBREQUEST.REASON-VACATION')}: /`,
    ]);
    return this.crmWebrequestService.sendICrmWebRequest(
      text('VACATION.WEBREQUEST.SUBJECT'),
      `${forWhom}<br/>${stay}`,
      this.currentUserService.getUser()?.federation ?? null,
      false,
      WebRequestOrigin.APP_MOBILE,
      CrmRequestTag.KELO_VOY,
    );
  }

  /** One escaped line for each member. */
  getMembersForTravel(members: readonly MemberData[]): string {
    return escapedLines(members.map(toMemberLine));
  }

  private continueOrder(order: AddressSelectionData, route: string): void {
    this.demandsService.setAddressSelectionData(order);
    void this.navController.navigateForward(route);
  }
}

function toMemberLine({ lastName, firstName, userId }: MemberData): string {
  return `${lastName ?? ''} ${firstName ?? ''} (${userId})`.toUpperCase();
}
