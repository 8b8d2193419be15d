/*
 * Shows the BIM status of the selected member as a block of content with buttons. The status is
 * read from the answer about past years, with a second request as fallback, and is then kept in
 * the page and turned into texts. If it belongs to the connected user, the user in the store is
 * updated too. A button passes the status to the BIM service before its action is followed, so
 * that the certificate pages can use it.
 */
import { Component, inject } from '@angular/core';
import { type Observable, catchError } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { ButtonActionData } from '@core/model/app/button-action';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolCategory, injectTracker } from '@shell/analytics/gtm-tracker';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { type MemberContext, MemberContextService } from '@shell/session/member-context-service';
import { injectTranslate } from '@ui/translate';
import type { ContentBlockData } from '../../../components/content-block-data';
import { ContentBlockTemplateComponent } from '../../../components/content-block-template-component';
import { BIM_HELP, UNKNOWN_BIM, bimContent } from '../../../data/bim-content';
import { BimService, type BimStatus } from '../../../data/bim-service';
import { followAction } from '../follow-action';
import { BIM_TOOL } from './bim-tool';

/** Whether the selected member has the BIM status, and what it gives. */
@Component({
  selector: 'app-additional-refunds',
  imports: [ContentBlockTemplateComponent],
  template: `
    <app-content-block-template
      [contentBlock]="contentBlock"
      (navBarRightButtonClicked)="showMoreInformationBim()"
      (contactBtnClickedEvent)="buttonClicked($event)"
      (primaryBottomBtnClickedEvent)="buttonClicked($event)"
      (tertiaryBottomBtnClickedEvent)="buttonClicked($event)"
    />
  `,
})
export class AdditionalRefundsPage extends BasePage {
  private readonly bimService = inject(BimService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly track = injectTracker(BIM_TOOL);
  private readonly translate = injectTranslate();

  protected contentBlock?: ContentBlockData;
  /**
   * Stays undefined until a read succeeds. After a failure, the buttons of the UNKNOWN_BIM block
   * therefore store undefined as the status.
   */
  private status?: BimStatus;

  constructor() {
    super('personal-data/bim/additional-refunds');
  }

  override init(): void {
    this.track({ ToolCategory: GtmToolCategory.CONSULT });
    const context = this.memberContextService.requireMember('AdditionalRefundsPage - init()');
    if (context) {
      this.load(this.readStatus(context.member.userId), {
        label: 'AdditionalRefundsPage - getActualBimData() - err',
        next: status => this.show(status, context),
        error: () => (this.contentBlock = UNKNOWN_BIM),
      });
    }
  }

  /**
   * The order matters: CertificateChoice asks the BIM service for the stored status as soon as it
   * is created, so the status must be there before the action opens a page.
   */
  protected buttonClicked(action: ButtonActionData | undefined): void {
    this.bimService.setStoredBim(this.status);
    followAction(this, action);
  }

  protected async showMoreInformationBim(): Promise<void> {
    followAction(this, await this.dialogService.openInfoModal(BIM_HELP));
  }

  /** The answer about the past years also holds the present status, which is asked alone only when that fails. */
  private readStatus(niss: string): Observable<BimStatus> {
    return this.bimService.getOldBimData(niss).pipe(
      catchError(failure => {
        // Logged here because the fallback hides this failure from load. Only a failure of the
        // second request reaches the error handler, which shows UNKNOWN_BIM.
        Logger.failure('AdditionalRefundsPage - getOldBimData() - err', failure);
        return this.bimService.getActualBimData(niss);
      }),
    );
  }

  /**
   * The store holds the connected user, so "isBim" is changed only when that user is the selected
   * member. For a relative it would give the user someone else's status. The user is copied with
   * the new value, and a missing "hasBIM" counts as false.
   */
  private show(status: BimStatus, context: MemberContext): void {
    this.status = status;
    if (context.isSelf) {
      this.currentUserService.setUser({ ...this.currentUserService.getUser()!, isBim: !!status.hasBIM });
    }
    this.contentBlock = bimContent(status, context, this.translate);
  }
}
