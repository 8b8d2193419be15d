import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { FlowName } from '@core/model/app/flow-name';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { type AddressSelectionData, DemandsService } from '@core/store/demands-service';
import { NavigationService } from '@core/store/navigation-service';
import { CountriesService } from '@features/incapacity/data/countries-service';
import { IsiService } from '@features/personal-data/data/isi-service';
import {
  GtmOriginClick,
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { MobileAnalyticsService } from '@shell/analytics/mobile-analytics-service';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { MembersService } from '@shell/session/members-service';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { MobileDemandsService } from '../../data/mobile-demands-service';
import {
  OrderDocumentsRowType,
  documentsToConsult,
  documentsToOrder,
  europeanCardRow,
} from '../../data/order-documents-records';

/** "Mes documents": everything that the fund can send or show. */
@Component({
  selector: 'app-order-documents-page',
  imports: [ListRegularTemplateComponent],
  template: `
    <app-list-regular-template [listRegularData]="listRegularData" (rowClickedReturnAllEvent)="rowClicked($event)" />
  `,
})
export class OrderDocumentsPage extends BasePage {
  private readonly countriesService = inject(CountriesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly demandsService = inject(DemandsService);
  private readonly isiService = inject(IsiService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly membersService = inject(MembersService);
  private readonly mobileAnalyticsService = inject(MobileAnalyticsService);
  private readonly mobileDemandsService = inject(MobileDemandsService);
  private readonly navigationService = inject(NavigationService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.DOCUMENTS,
    ToolFunctionality: GtmToolFunctionality.DOCUMENTS_LIST_CHOICE,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  protected listRegularData?: ListRegularData;

  constructor() {
    super('demands/order-documents');
  }

  override init(): void {
    const user = this.currentUserService.getUser();
    if (!user) {
      return;
    }
    this.showDocuments(user);
    this.isiCardLoad(user);
    this.track();
  }

  protected rowClicked({ rowId, buttonAction }: RowRegularData): unknown {
    switch (rowId) {
      case OrderDocumentsRowType.DOCUMENT_STICKER:
        return this.mobileDemandsService.redirectToMembersSelectionOrAddressSelection(
          this.startOrder(DocumentOrderType.Stickers),
        );
      case OrderDocumentsRowType.DOCUMENT_ENVELOPE:
        this.startOrder(DocumentOrderType.Envelopes);
        return this.navigateForward('/demands/address-selection');
      case OrderDocumentsRowType.DOCUMENT_CERTIFICATE_OF_INCAPACITY:
        this.startOrder(DocumentOrderType.CIT);
        return this.navigateForward('/scan-documents/how-to-get-document');
      case OrderDocumentsRowType.DOCUMENTS_LIBRARY:
        return this.navigateForward('/documents-library/list');
      case OrderDocumentsRowType.DOCUMENT_TRAVEL_DOCUMENTS:
        this.countriesService.resetData();
        return this.navigateForward('/abroad-vacation/list-countries');
      case OrderDocumentsRowType.DOCUMENT_BIM:
        return this.openBimCertificates();
      case OrderDocumentsRowType.DOCUMENT_CEAM:
        return this.openEuropeanCards(buttonAction?.args?.member);
      case OrderDocumentsRowType.DOCUMENT_ISI_CARD:
        this.mobileAnalyticsService.setOriginClick(GtmOriginClick.MY_DOCUMENTS);
        this.navigationService.setFlowName(FlowName.isi);
        return this.navigateForward('/demands/me-and-my-family');
      default:
        return undefined;
    }
  }

  private isiCardLoad(user: MemberData): void {
    this.load(this.isiService.getFamilyIsiCards(user.userId), {
      label: 'OrderDocumentsPage - isiCardLoad() - err',
      next: cards => this.showDocuments(user, !!cards?.length),
      error: () => this.showDocuments(user, false),
    });
  }

  private showDocuments(user: MemberData, hasIsiCard?: boolean): void {
    const europeanCard = europeanCardRow(user, one => this.membersService.isCeamCardActive(one), this.translateService);
    this.listRegularData = {
      navBarDetailsData: { title: 'HOME.MENU_ENTRIES.REQUEST_CARD.HEADER', defaultBackUrl: '/home' },
      listRegularGroups: [
        documentsToOrder(user, this.currentUserService.canOrderEnvelopes()),
        documentsToConsult(europeanCard, hasIsiCard),
      ],
    };
  }

  private startOrder(documentTag: DocumentOrderType): AddressSelectionData {
    const user = this.currentUserService.getUser()!;
    const order = { documentTag, selectedMembers: user.dependentMembers?.length ? [] : [user] };
    this.demandsService.setAddressSelectionData(order);
    return order;
  }

  private openBimCertificates(): Promise<void> {
    this.currentUserService.setSelectedMember(this.currentUserService.getUser());
    return this.navigateForward(
      this.memberContextService.beginFamilyFlow(
        FlowName.BIM,
        '/me-and-my-family',
        '/personal-data/bim/additional-refunds',
      ),
    );
  }

  private openEuropeanCards(onlyHolder: MemberData | undefined): Promise<void> {
    this.navigationService.setFlowName(FlowName.CEAM);
    this.currentUserService.setSelectedMember(onlyHolder);
    return this.navigateForward(onlyHolder ? '/abroad-vacation/show-ceam-card' : '/abroad-vacation/members-list-ceam');
  }
}
