/*
 * Works in two steps that share the order and the user. First `findDestinations` looks up the
 * members' addresses and groups the members by place. Then `send` passes the order to the
 * documents service, the travel documents service or the customer desk, depending on its tag. A
 * failed lookup is turned into a flag beside the groups found, whereas a failure while sending
 * reaches the caller.
 */
import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { EMPTY, type Observable, catchError, defaultIfEmpty, forkJoin, map, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { DocumentDelivery } from '@core/model/demand/document-delivery';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import { WebRequestOrigin } from '@core/model/demand/web-request-origin';
import type { MemberAddress, MemberData } from '@core/model/member/member-data';
import { escapeMarkup } from '@core/rules/escape-markup';
import { CurrentUserService } from '@core/store/current-user-service';
import { MembersService } from '@shell/session/members-service';
import { LEGAL_ADDRESS, SECONDARY_ADDRESS, addressesOf } from '@features/personal-data/data/addresses';
import { CrmWebrequestService } from './crm-webrequest-service';
import {
  type MemberAddressLink,
  type MembersByAddress,
  getCurrentUserAddress,
  groupMembersByAddress,
} from './delivery-addresses';
import { DOCUMENT_KINDS, type DocumentOrder } from './document-kinds';
import { DocumentsService } from './documents-service';
import { MobileDemandsService } from './mobile-demands-service';

interface Destinations {
  groups: MembersByAddress[];
  /** At least one member's addresses could not be read. */
  hasFailed: boolean;
}

/** Finds where the documents of an order go, and sends the order by the way that its kind takes. */
@Injectable({ providedIn: 'root' })
export class DocumentOrderService {
  private readonly crmWebrequestService = inject(CrmWebrequestService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly documentsService = inject(DocumentsService);
  private readonly membersService = inject(MembersService);
  private readonly mobileDemandsService = inject(MobileDemandsService);
  private readonly translateService = inject(TranslateService);

  /** Never fails. The members are looked up side by side; one who is not of the family is left out. */
  findDestinations({ documentTag, selectedMembers = [] }: DocumentOrder, user: MemberData): Observable<Destinations> {
    // A document for the user alone needs one lookup, which may yield two links, legal and
    // secondary. For the other kinds there is one lookup per selected member of the family, at the
    // legal address.
    const lookups = DOCUMENT_KINDS[documentTag].isForUserAlone
      ? [this.linksAddressToItsMember(user, [LEGAL_ADDRESS, SECONDARY_ADDRESS], user)]
      : selectedMembers
          .filter(({ userId }) => this.currentUserService.getMemberByNiss(userId))
          .map(member => this.linksAddressToItsMember(member, [LEGAL_ADDRESS], user));
    // With no lookups, `forkJoin` completes without a value, so the default turns that into an
    // empty list: no groups and no failure. Otherwise the lists keep the order of the lookups, and
    // a null among them sets `hasFailed` while adding no links.
    return forkJoin(lookups).pipe(
      defaultIfEmpty<(MemberAddressLink[] | null)[], null[]>([]),
      map(lists => ({
        groups: groupMembersByAddress(lists.flatMap(links => links ?? [])),
        hasFailed: lists.includes(null),
      })),
    );
  }

  /** Gives whether the gateway has confirmed the order. The fund takes no orders of envelopes, so they give nothing. */
  send(order: DocumentOrder, user: MemberData, chosenAddress?: MemberAddress): Observable<boolean> {
    const { documentTag, selectedMembers = [], selectedCountry, beginningDate, endDate, professionalStatus } = order;
    switch (documentTag) {
      case DocumentOrderType.Stickers:
        return this.documentsService.getStickers(user.userId, selectedMembers);
      case DocumentOrderType.CIT: {
        // The address picked on screen goes first, then the user's last legal address, then their
        // first address of whatever type. Without one, the type falls back to the legal address.
        // The request carries this type, not the address itself.
        const address = chosenAddress ?? getCurrentUserAddress(user, { withFallback: true });
        const addressType = Number(address?.addressType ?? LEGAL_ADDRESS);
        return this.documentsService
          .getCIT(user.userId, addressType, DocumentDelivery.POST, professionalStatus)
          .pipe(map(Boolean));
      }
      case DocumentOrderType.CEAM:
      case DocumentOrderType.BilateralConvention:
        return this.mobileDemandsService.getTravelDocuments(selectedCountry!, selectedMembers, beginningDate, endDate);
      case DocumentOrderType.BimCertificate:
        return this.orderCertificate('BIM.WEBREQUEST-BIM-TITLE', CrmRequestTag.KELO_BIM_CERTIFICATE, user);
      case DocumentOrderType.SNCBCErtificate:
        return this.orderCertificate('BIM.WEBREQUEST-SNCB-TITLE', CrmRequestTag.KELO_SNCB_CERTIFICATE, user);
      case DocumentOrderType.Envelopes:
        // Completes without emitting, so a caller has to cope with an order that yields no value.
        return EMPTY;
    }
  }

  /** A member without any address gets their post at the legal address of `user`. A failed lookup gives null. */
  private linksAddressToItsMember(
    member: MemberData,
    types: string[],
    user: MemberData,
  ): Observable<MemberAddressLink[] | null> {
    return this.membersService.getPersonalMemberInformation(member.userId).pipe(
      map(answer => {
        // The link then holds the member as the gateway has just described them. Addresses that
        // match none of the wanted types give an empty list, not the user's address.
        if (answer?.addresses?.length) {
          return addressesOf(answer, ...types).map(address => ({ member: answer, address }));
        }
        // Called without the fallback, so a user who has no legal address leaves the member
        // without a destination. That is an empty list and does not count as a failure.
        const address = getCurrentUserAddress(user);
        return address ? [{ member, address }] : [];
      }),
      catchError(failure => {
        // Null instead of an error keeps one failed lookup from failing the whole `forkJoin`. A
        // lookup that completes without an answer ends as null too, through the default below.
        Logger.failure('AddressSelectionPage - getSelectedMemberAddressesArray() - err', failure);
        return of(null);
      }),
      defaultIfEmpty(null),
    );
  }

  /**
   * The certificate is asked for the selected member, or for the user when nobody is selected, but
   * the federation sent is that of the user.
   */
  private orderCertificate(title: string, tag: CrmRequestTag, user: MemberData): Observable<true> {
    const text = (key: string): string => this.translateService.instant(key);
    const { lastName, firstName, userId } = this.currentUserService.getSelectedMember() ?? user;
    const lines = [
      `${text('SHARED.LASTNAME')}: ${lastName ?? ''}`,
      `${text('SHARED.FIRSTNAME')}: ${firstName ?? ''}`,
      `${text('SHARED.NISS')}: ${userId}`,
    ];
    // Each line is escaped before the join, because escaping afterwards would also turn the line
    // breaks between them into visible text.
    return this.crmWebrequestService.sendICrmWebRequest(
      text(title),
      lines.map(escapeMarkup).join('<br/>'),
      user.federation,
      false,
      WebRequestOrigin.APP_MOBILE,
      tag,
    );
  }
}
