/*
 * Shows the European card of the member in the current context, and lets them download it as a PDF
 * or order it on paper. The member is taken from the context while the page is built, and init
 * then reads the card and completes it with the holder's data for the template and the PDF. When
 * there is no card, or the reading fails, the member is sent to the country list with home
 * underneath. An order needs both a member and a selected country; without a country the member
 * picks one first.
 */
import { Component, inject } from '@angular/core';
import { type Observable, concatMap, filter, from } from 'rxjs';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { FlowName } from '@core/model/app/flow-name';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { EuropeanCard } from '@core/model/member/european-card';
import type { MemberData } from '@core/model/member/member-data';
import { NavigationService } from '@core/store/navigation-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { MembersService } from '@shell/session/members-service';
import { ButtonComponent } from '@ui/components/button-component';
import { ContactCardsComponent } from '@ui/components/ct-contact-us/contact-cards-component';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import { MessageComponent } from '@ui/components/message-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import { EuropeanCardComponent } from '../../components/european-card-component';
import { CeamBusinessService } from '../../data/abroad/ceam-business-service';
import { type CardValues, completeCard } from '../../data/abroad/european-card';
import { CountriesService } from '../../data/countries-service';
import { MobileCountriesService } from '../../data/mobile-countries-service';

/**
 * Fixed content of the page, built once. The card itself is kept apart in ceamCardInfos because it
 * arrives later.
 */
interface ShowCeamCardData {
  navBarDetailsData: NavBarDetailsData;
  showOrderCeamButton: boolean;
  ctInCaseOfMedicalEmergency: CtContactUsData;
}

/** The European card of the selected member: to show, to download, or to order on paper. */
@Component({
  selector: 'app-show-ceam-card',
  imports: [ButtonComponent, ContactCardsComponent, EuropeanCardComponent, MessageComponent, PageComponent, TextPipe],
  templateUrl: './show-ceam-card-page.html',
  styles: `
    app-message > * {
      width: min(100%, 28rem);
    }
    app-message.band {
      padding: 0.5rem min(var(--vl-gap), 4.5vw) var(--vl-gap);
    }
  `,
})
export class ShowCEAMCardPage extends BasePage {
  private readonly ceamBusinessService = inject(CeamBusinessService);
  private readonly countriesService = inject(CountriesService);
  private readonly dialogService = inject(DialogService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly membersService = inject(MembersService);
  private readonly mobileCountriesService = inject(MobileCountriesService);
  private readonly navigationService = inject(NavigationService);
  private readonly saveAndOpenPdfService = inject(SaveAndOpenPdfService);

  /**
   * Captured once, so the card that is read and the order that is made concern the same member
   * even if the context changes while the page is open.
   */
  private readonly selectedMember = this.memberContextService.memberContext()?.member;
  /**
   * This initializer calls the navigation and country services, so it must stay below the fields
   * that inject them: class fields are set from top to bottom.
   */
  protected readonly showCeamCard = this.initShowCEAMCardTemplateData();
  /**
   * Undefined until the card has been read, so the template has to cope with its absence.
   */
  protected ceamCardInfos?: CardValues;
  protected showSpinner = true;
  /**
   * Separate from showSpinner, so that a download in progress doesn't look like the card being
   * read again.
   */
  protected isDownloading = false;

  constructor() {
    super('abroad-vacation/show-ceam-card');
  }

  override init(): void {
    if (this.selectedMember) {
      this.readCard(this.selectedMember);
    }
  }

  /**
   * Takes the completed card from the template, so it can run only once there is one to pass.
   */
  protected downloadCEAM(card: CardValues): void {
    this.submit(() => this.openPdf(card), {
      label: 'ShowCEAMCardPage - downloadCEAM() - error opening PDF',
      setLoading: isDownloading => (this.isDownloading = isDownloading),
      // A failure that arrives after the member has left opens no modal. The void makes the
      // handler return nothing, so the caller isn't given the modal's promise.
      error: () => void (this.isOnScreen && this.showPdfFailure()),
    });
  }

  protected goToAddressSelectionPage(): void {
    const country = this.countriesService.getSelectedCountry();
    const member = this.selectedMember;
    // The member goes along both as an id and as a record, each in a list of one, because the next
    // page is reached through a call that accepts several members.
    if (country && member) {
      void this.mobileCountriesService.navigateToNextPage(DocumentOrderType.CEAM, [member.userId], [member], country);
    } else {
      this.goToSelectCountriesPage();
    }
  }

  protected goToSelectCountriesPage(): void {
    void this.mobileCountriesService.goToSelectCountriesPage();
  }

  protected callHalvex(): void {
    this.mobileCountriesService.callHalvex();
  }

  protected showAllCovers(): void {
    void this.navigateForward('/abroad-vacation/advantages-ceam');
  }

  private initShowCEAMCardTemplateData(): ShowCeamCardData {
    // The country list sets both this flow name and the country. A country left over from an
    // earlier choice isn't enough: if the flow name is now another one, the order button stays
    // hidden.
    const isOrdering = this.navigationService.getFlowName() === FlowName.travelDocuments;
    return {
      navBarDetailsData: { title: 'EUROPEAN-CARD.TITLE' },
      showOrderCeamButton: isOrdering && !!this.countriesService.getSelectedCountry(),
      ctInCaseOfMedicalEmergency: {
        text: 'EUROPEAN-CARD.MEDICAL-EMERGENCY',
        description: 'EUROPEAN-CARD.MEDICAL-EMERGENCY-TEXT2',
        button: this.mobileCountriesService.getCallHalvexLabel(),
        pictogram: './assets/icons/icon_mobile_accent.svg',
      },
    };
  }

  private readCard(member: MemberData): void {
    this.loadOrResume(this.membersService.getCeamCardByNiss(member.userId), {
      label: 'ShowCEAMCardPage - init() - err',
      setLoading: isLoading => (this.showSpinner = isLoading),
      // Only the first card of the answer is used. An empty array leaves it undefined, which leads
      // to the country list just as a failure does, but without a message.
      next: ([card]) => (card ? this.changeCeamCard(card, member) : this.navigateRootToListCountriesPage()),
      error: failure => this.showFailure(failure).then(() => this.navigateRootToListCountriesPage()),
    });
  }

  /**
   * The holder is the member the card was asked for, so the card and the personal data used to
   * complete it belong together.
   */
  private changeCeamCard(card: EuropeanCard, holder: MemberData): void {
    this.ceamCardInfos = completeCard(card, holder);
  }

  /** Without a card the member starts an order. The list opens above home, so that going back doesn't return here. */
  private async navigateRootToListCountriesPage(): Promise<void> {
    // Home must be reached before the list is opened on top of it. If that navigation doesn't
    // succeed, the list isn't opened either. The animation is off so that home isn't presented as
    // a destination of its own.
    if (await this.navigateRoot('/home', { animated: false })) {
      await this.mobileCountriesService.goToSelectCountriesPage();
    }
  }

  private openPdf(card: CardValues): Observable<unknown> {
    // Generating the bytes takes time, and the member may leave meanwhile. The filter then drops
    // the result: the stream completes without opening a PDF and without an error.
    return from(this.ceamBusinessService.generatePdfBytesCEAM(card)).pipe(
      filter(() => this.isOnScreen),
      concatMap(bytes => this.saveAndOpenPdfService.openPDF('CEAM', new Blob([bytes], { type: 'application/pdf' }))),
    );
  }

  /**
   * Has a single OK button with a null action, since the card stays on screen and the member can
   * simply try the download again.
   */
  private showPdfFailure(): Promise<unknown> {
    return this.dialogService.openValidationModal({
      title: 'EUROPEAN-CARD.TITLE',
      pictogram: './assets/icons/icon_cross_primary.svg',
      text: 'EUROPEAN-CARD.ERROR-ON-GENERATE-PDF',
      primaryBottomBtnContent: 'SHARED.OK',
      btnActionData: { action: null },
    });
  }
}
