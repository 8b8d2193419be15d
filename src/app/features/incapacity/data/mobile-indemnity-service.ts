import { Injectable, inject } from '@angular/core';
import type { NavigationExtras } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { MemberState } from '@core/store/member-state';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';
import { IncapacityReasonUtils } from './incapacity-reason-utils';
import { getReasonStartDate } from './indemnity-rules';
import { INDEMNITY_QUESTIONS, type IndemnityQuestion } from './indemnity-questions';

/** What the incapacity screens hand to each other, for the run only, and the steps that they share. */
@Injectable({ providedIn: 'root' })
export class MobileIndemnityService {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly dialogService = inject(DialogService);
  private readonly navController = inject(NavController);
  private readonly translateService = inject(TranslateService);

  private readonly certificateId = inject(MemberState).inMemory<number>({ isSubject: true });
  private readonly indemnityDetails = inject(MemberState).inMemory<IndemnityDetails>({ isSubject: true });
  private readonly indemnitiesDetails = inject(MemberState).inMemory<IndemnityDetails[]>({ isSubject: true });

  getCertificateId(): number | null {
    return this.certificateId.get();
  }

  /** The file that the details page, or the page about a refused certificate, shows. A kept file is forgotten. */
  setCertificateId(certificateId: number | null): void {
    this.certificateId.set(certificateId);
    this.indemnityDetails.clear();
  }

  /** The file of `getCertificateId`, when the screen before had read it already. */
  getIndemnityDetails(): IndemnityDetails | null {
    return this.indemnityDetails.get();
  }

  setIndemnityDetails(file: IndemnityDetails | null): void {
    this.indemnityDetails.set(file);
  }

  /** The former files, for the history page. */
  getIndemnitiesDetails(): IndemnityDetails[] {
    return this.indemnitiesDetails.get() ?? [];
  }

  setIndemnitiesDetails(files: IndemnityDetails[]): void {
    this.indemnitiesDetails.set(files);
  }

  /** Fills the group in place. Null when it would hold neither a row nor the history button. */
  updateListIndemnity(
    group: ListLargeGroupItem | null | undefined,
    files: IndemnityDetails[],
    showHistory = false,
  ): ListLargeGroupItem | null {
    if (!group || (files.length === 0 && !showHistory)) {
      return null;
    }
    group.rowsLargeData = this.createIncapacityRows(files);
    group.bottomListButton = showHistory ? 'MY-CARE-LIST.INCAPACITY.VIEW-HISTORY' : undefined;
    return group;
  }

  createIncapacityRows(files: IndemnityDetails[] | null | undefined): RowLargeData[] {
    return (files ?? []).map(file => ({
      label: IncapacityReasonUtils.convertReasonToLabel(file.reason),
      ...this.describePeriod(file),
      rowId: String(file.certificateId || ''),
      rightButtonPictogram: './assets/icons/icon_arrow-right_dark.svg',
    }));
  }

  /** Nothing opens without a file to show. A file that is among `files` is not read again. */
  async goToIndemnityDetails(
    certificateId: number | string | null | undefined,
    files?: IndemnityDetails[],
  ): Promise<void> {
    const id = Number(certificateId);
    if (id) {
      this.setCertificateId(id);
      this.setIndemnityDetails(files?.find(file => file.certificateId === id) ?? null);
      await this.navController.navigateForward('/indemnity/details');
    }
  }

  /** Explains why the fund refused the certificate. */
  async showModalCertificateProblem(certificateId: number | null): Promise<void> {
    if (certificateId) {
      this.setCertificateId(certificateId);
      await this.navController.navigateForward('/indemnity/explanation-certificate-refused');
    }
  }

  async showMultipleEmployerInfoModal(): Promise<void> {
    await this.dialogService.openInfoModal({
      pictogram: './assets/icons/icon_help_alt_accent.svg',
      title: 'MULTIPLE-EMPLOYER.HEADER',
      subtitle: 'MULTIPLE-EMPLOYER.TITLE',
    });
  }

  /** Opens the contact page with a question that is already written. */
  redirectToContactPage(question: IndemnityQuestion = 'CIT-PROBLEM', ...extras: [NavigationExtras?]): Promise<void> {
    const request = { ...INDEMNITY_QUESTIONS[question], emailSubject: 'CONTACT.INDEMNITY-EMAIL' };
    return this.baseContactPageService.openContact(request, ...extras);
  }

  private describePeriod(file: IndemnityDetails): RowLargeData {
    const startDate = getReasonStartDate(file);
    const [start, end] = [startDate, file.endDate].map(date => DateUtils.toLongDate(date));
    if (startDate && startDate > belgianNow()) {
      return { description: `${this.translateService.instant('SHARED.FROM-THE')} ${start}` };
    }
    if (end) {
      return { description: 'SHARED.UNTIL-THE-PARAM', descriptionTranslateParams: { value: end } };
    }
    return { description: start ? this.translateService.instant('SHARED.SINCE-THE', { date: start }) : null };
  }
}
