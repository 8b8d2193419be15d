/*
 * Shows the selected member's cover situation as a title, contact cards and blocks of covers. It
 * combines a status already held by the service with two reads, the last file and the advantages,
 * and lets dmgDetails turn the result into what the template shows. Each read catches its own
 * failure and answers with an empty value, so one failing does not cost the page the other. The
 * buttons lead to the advantages page or to a contact form whose texts depend on the situation.
 */
import { Component, inject } from '@angular/core';
import { type Observable, catchError, forkJoin, map, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { DmgStatus } from '@core/model/member/dmg-status';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { CoverBlockComponent } from '@ui/components/cover-block/cover-block-component';
import { ContactCardsComponent } from '@ui/components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '@ui/components/message-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { injectTranslate } from '@ui/translate';
import { type DmgDetails, dmgDetails } from '../../../data/dmg-details';
import { type DmgAdvantage, DmgService } from '../../../data/dmg-service';

/**
 * Shared by the two log messages about the last file, so that they can be found under one name.
 */
const LAST_FILE_LABEL = 'DmgDetailsPage - getLastValidDmgEndDateAndDmgOrder()';

/** Which covers of the fund the selected member has, is about to lose, or has lost. */
@Component({
  selector: 'app-dmg-details',
  imports: [ContactCardsComponent, CoverBlockComponent, MessageComponent, PageComponent],
  template: `
    <app-page
      isGrey
      [header]="navBarDetailsData"
      [showHeaderSkeleton]="!details"
      [isWaiting]="!details"
      (rightBtnClickedEvent)="showVeloraCoversModal()"
    >
      <app-message class="start">
        <h2 class="C05AA">{{ details?.title }}</h2>
      </app-message>
      <app-contact-cards [contacts]="details?.cards" (buttonClickedEvent)="ctContactUsBtnTapped($event)" />
      @for (block of details?.blocks; track block) {
        <app-cover-block [data]="block" (buttonClickedEvent)="trackShowMore()" />
      }
    </app-page>
  `,
})
export class DmgDetailsPage extends BasePage {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly dmgService = inject(DmgService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly translate = injectTranslate();
  private readonly track = injectTracker({
    ToolName: GtmToolName.MY_FOLDER,
    ToolFunctionality: GtmToolFunctionality.VELORA_MUTUALITY,
  });

  protected readonly navBarDetailsData: NavBarDetailsData = {
    title: 'PERSONAL-DATA.VELORA-COVER.VELORA',
    rightBtnPicto: './assets/icons/icon_help_primary.svg',
    rightBtnLabel: 'SHARED.MORE-INFORMATION',
    defaultBackUrl: '/home',
  };
  /**
   * Undefined until both reads have answered. Until then the template shows the header skeleton
   * and the waiting state.
   */
  protected details?: DmgDetails;

  constructor() {
    super('personal-data/dmg/dmg-details');
  }

  /**
   * Collects everything that dmgDetails needs. The stored status and the AO status are taken at
   * once, before the reads start, and are combined with the answers later. Without a selected
   * member nothing is tracked or read.
   */
  override init(): void {
    const context = this.memberContextService.requireMember('DmgDetailsPage - init()');
    if (!context) {
      return;
    }
    const { member } = context;
    const storedStatus = this.dmgService.getDmgOrder();
    const AOStatusIsInOrder = this.currentUserService.getAOStatusSelectedMember(member);
    this.track({ ToolCategory: GtmToolCategory.CONSULT, ToolStepName: GtmToolStepName.DETAILS });
    // forkJoin would fail as a whole if either read failed. Both recover by themselves, so "next"
    // also runs after a failed request, with an empty object or an empty list in its place.
    this.load(forkJoin([this.getLastValidDmgEndDateAndDmgOrder(member), this.readAdvantages(member)]), {
      label: 'DmgDetailsPage - init() - err',
      next: ([{ computedStatus, endOfLastDmgDate }, advantages]) => {
        // The stored status goes through unlessProlonged together with the end date of the last
        // file. Only if that gives null or undefined does the status computed from the file count.
        // After a failed read both the computed status and the date are undefined, so "DMGOrder"
        // can be undefined too.
        const DMGOrder = this.dmgService.unlessProlonged(storedStatus, member, endOfLastDmgDate) ?? computedStatus;
        const situation = { ...context, AOStatusIsInOrder, DMGOrder, endOfLastDmgDate, advantages };
        this.details = dmgDetails(situation, this.translate);
      },
    });
  }

  /**
   * A redirection opens the advantages page, any other action opens the contact form, and a click
   * without an action does nothing.
   */
  protected ctContactUsBtnTapped(action: ButtonActionData | undefined): void {
    if (action?.action === ButtonAction.REDIRECTION) {
      void this.navigateForward('/personal-data/dmg/velora-advantages');
    } else if (action) {
      this.contactVelora(action);
    }
  }

  protected trackShowMore(): void {
    this.track({ ToolCategory: GtmToolCategory.INFORM, ToolStepName: GtmToolStepName.COVER });
  }

  protected showVeloraCoversModal(): void {
    // Builds a card from its place in the translation keys. For example, "FIRST" gives a text key
    // ending in "CONTACTS.FIRST.TEXT" and a description key ending in
    // "CONTACTS.FIRST.DESCRIPTION".
    const card = (name: string, pictogram: string) => ({
      pictogram,
      text: `PERSONAL-DATA.VELORA-COVER.DMG-COVERS-MODAL.CONTACTS.${name}.TEXT`,
      description: `PERSONAL-DATA.VELORA-COVER.DMG-COVERS-MODAL.CONTACTS.${name}.DESCRIPTION`,
    });
    void this.dialogService.openInfoModal({
      pictogram: './assets/icons/icon_help_accent.svg',
      title: 'PERSONAL-DATA.VELORA-COVER.DMG-COVERS-MODAL.TITLE',
      contacts: [
        card('FIRST', './assets/icons/icon_processing_accent.svg'),
        card('SECOND', './assets/icons/icon_euro_accent.svg'),
      ],
    });
  }

  /**
   * Two separate tests on "args": only "IN-ORDER" is tracked, and only "NOT-IN-ORDER" selects the
   * texts for a member who is not in order. Any other value, or none, opens the in-order texts
   * without tracking.
   */
  private contactVelora({ args }: ButtonActionData): void {
    if (args === 'IN-ORDER') {
      this.track({
        ToolCategory: GtmToolCategory.CONSULT,
        ToolStepName: GtmToolStepName.STAY_IN_ORDER,
        ToolSubstepName: GtmToolStepName.CONTACT,
      });
    }
    const topic = args === 'NOT-IN-ORDER' ? 'AO-IS-NOT-IN-ORDER' : 'AO-IS-IN-ORDER';
    void this.baseContactPageService.openContact({
      subject: `CONTACT.DMG.${topic}.MODAL-TITLE`,
      text: `CONTACT.DMG.${topic}.MODAL-TEXT`,
      navCustomTitle: `COVER.DMG.CONTACT.${topic}.NAV-TITLE`,
      customTitle: `COVER.DMG.CONTACT.${topic}.TITLE`,
    });
  }

  /** A failed read gives no status, because "expired" would tell a covered member of lost covers. */
  private getLastValidDmgEndDateAndDmgOrder(
    member: MemberData,
  ): Observable<{ computedStatus?: DmgStatus; endOfLastDmgDate?: Date }> {
    return this.dmgService.getLastValidDmg(member.userId).pipe(
      map(file => {
        // Having no file is a valid answer and not a failure. It is logged, and statusOfLastDmg
        // still gets to decide the status, while the end date stays undefined.
        if (!file) {
          Logger.log(`${LAST_FILE_LABEL} - pas de lastvalid dmg`);
        }
        return { computedStatus: this.dmgService.statusOfLastDmg(file, member), endOfLastDmgDate: file?.endDate };
      }),
      catchError(failure => {
        Logger.failure(`${LAST_FILE_LABEL} - erreur : `, failure);
        // An empty object fits the return type because both fields are optional. It differs from
        // the answer without a file, where a status is still computed.
        return of({});
      }),
    );
  }

  /**
   * A failure is logged and becomes an empty list, so the status can still be shown without the
   * advantages.
   */
  private readAdvantages(member: MemberData): Observable<DmgAdvantage[]> {
    return this.dmgService.getSortedBasicCoveragesAdvantages(member).pipe(
      catchError(failure => {
        Logger.failure('DmgDetailsPage - readAdvantages() - err', failure);
        return of([]);
      }),
    );
  }
}
