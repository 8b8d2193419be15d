/*
 * Collects the first and last day of a stay, and its reason, for the country kept in
 * `CountriesService`. The flow flag from the same service decides what the main button does:
 * declare the stay to the fund with a web request, or build an order of travel documents and pass
 * it on to the demands service. The form's contents live in one object tied to the country, which
 * also remembers the last notice that the fund took. A declaration runs from
 * `clickOnPrimaryButton` through `declareStay` and `sendNotice` to `confirmStay`, which alone
 * records the notice as taken.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { WebRequestOrigin } from '@core/model/demand/web-request-origin';
import type { Country } from '@core/model/member/country';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { textBegunAbout } from '@shell/page/begun-text';
import { LateWrites } from '@shell/page/late-writes';
import { ButtonComponent } from '@ui/components/button-component';
import { MessageComponent } from '@ui/components/message-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { PictoComponent } from '@ui/components/picto-component';
import { RadioComponent } from '@ui/components/radio/radio-component';
import type { RadioData } from '@ui/components/radio/radio-data';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { SelectLengthPeriodComponent } from '@ui/components/select-length-period/select-length-period-component';
import type { PeriodDateChange } from '@ui/components/select-length-period/select-length-period-data';
import { TextPipe } from '@ui/components/text-pipe';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { CrmWebrequestService } from '@features/appointments/data/crm-webrequest-service';
import { MobileDemandsService } from '@features/appointments/data/mobile-demands-service';
import { ModifyEmailStepService } from '@features/personal-data/data/modify-email-step-service';
import {
  TravelReason,
  initialStayDays,
  checkPeriodIsOver3Months,
  periodOf,
  stayNoticeText,
  travelDocumentsOrder,
  withChosenDay,
} from '../../data/abroad/stay';
import { CountriesService, type StayPeriod } from '../../data/countries-service';

const CONFIRMATION = '/abroad-vacation/indemnity-prepare-vacation';

/** For a member who is elsewhere by then. */
const NOTICE_TAKEN: ValidationData = {
  pictogram: './assets/icons/icon_couvert-full_accent.svg',
  title: 'FORM-VACATION.WEBREQUEST.SUBJECT',
  text: 'INDEMNITY-PREPARE-VACATION.RECEIVED',
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};

const OVER_3_MONTHS_TEXTS = {
  titleDateOver3Months: 'FORM-VACATION.DATE-OVER-3-MONTHS.TITLE',
  descriptionDateOver3Months: 'FORM-VACATION.DATE-OVER-3-MONTHS.DESCRIPTION',
  linkDateOver3Months: 'FORM-VACATION.DATE-OVER-3-MONTHS.LINK',
};

/**
 * `description` and `mailTitle` come together or not at all; see `formTexts`.
 */
interface FormTexts {
  navBarDetailsData: NavBarDetailsData;
  title: string;
  description?: string;
  mailTitle?: string;
}

/** The days of a stay. During an incapacity they are sent to the fund; otherwise they go into an order of documents. */
@Component({
  selector: 'app-form-vacation',
  imports: [
    ButtonComponent,
    MessageComponent,
    PageComponent,
    PictoComponent,
    RadioComponent,
    RowGroupComponent,
    RowLargeComponent,
    SelectLengthPeriodComponent,
    TextPipe,
  ],
  templateUrl: './form-vacation-page.html',
  styleUrl: './form-vacation-page.scss',
})
export class FormVacationPage extends BasePage {
  private readonly countriesService = inject(CountriesService);
  private readonly crmWebrequestService = inject(CrmWebrequestService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly lateWrites = inject(LateWrites);
  private readonly mobileDemandsService = inject(MobileDemandsService);
  private readonly modifyEmailStepService = inject(ModifyEmailStepService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.HOLIDAY,
    ToolFunctionality: GtmToolFunctionality.LEAVING_DURING_INCAPACITY,
    ToolCategory: GtmToolCategory.SEND,
  });

  /**
   * The country and the flow flag are read once, at construction, so whoever opens this page must
   * set both before navigating. A later change in the service doesn't reach this instance.
   */
  private readonly selectedCountry = this.countriesService.getSelectedCountry();
  protected readonly isIndemnityFlow = !!this.countriesService.getIsIndemnityFlow();

  protected template?: FormTexts;
  protected readonly warning = OVER_3_MONTHS_TEXTS;
  /**
   * `beginForm` is passed without being called, so that starting values are made only where they
   * are needed. The empty object stands in for a missing country, which keeps `form` defined for
   * the getters and the template until `init` has left the page.
   */
  protected readonly form = textBegunAbout(this.selectedCountry ?? {}, beginForm);
  protected isSending = false;
  protected modalIsOpened = false;

  constructor() {
    super('abroad-vacation/form-vacation');
  }

  protected get userMail(): string | undefined {
    return this.currentUserService.getUser()?.email?.toLowerCase();
  }

  /**
   * Worked out from the form at each read, so it follows every day that is picked. While it is
   * null, `isOver3Months` is false and the main button does nothing.
   */
  protected get period(): StayPeriod | null {
    return periodOf(this.form.selectLengthPeriod);
  }

  /**
   * Matters only for a declared stay: in an order of documents it is false however long the stay
   * is. The period is read into a constant so that the null check holds for the value that is then
   * measured.
   */
  protected get isOver3Months(): boolean {
    const { period } = this;
    return this.isIndemnityFlow && !!period && checkPeriodIsOver3Months(period);
  }

  override init(): void {
    if (this.selectedCountry) {
      this.template = formTexts(this.selectedCountry, this.isIndemnityFlow);
    } else {
      Logger.error('FormVacationPage - init() - NO-SELECTED-COUNTRY-SET');
      void this.navigateRoot('/home');
    }
  }

  protected ionDateTimeChanged(change: PeriodDateChange): void {
    const { selectLengthPeriod } = this.form;
    // Changes the existing object instead of replacing it, so the title stays and everything that
    // holds this form sees the new day.
    Object.assign(selectLengthPeriod, withChosenDay(selectLengthPeriod, change));
  }

  protected goToModifyEmailPage(): void {
    this.loadOnTap(() => this.modifyEmailStepService.open(this.currentUserService.getUser()!), {
      label: 'FormVacationPage - goToModifyEmailPage() - err',
      setLoading: isOpen => (this.modalIsOpened = isOpen),
    });
  }

  protected clickOnPrimaryButton(): void {
    // Both are copied before the check, so the branches below work with a country and a period
    // that are certain to exist.
    const { selectedCountry: country, period } = this;
    if (!country || !period) {
      return;
    }
    if (this.isIndemnityFlow) {
      this.declareStay(country, period);
    } else {
      const order = travelDocumentsOrder(country, period, this.currentUserService.getUser());
      this.mobileDemandsService.redirectToMembersSelectionOrAddressSelection(order);
    }
  }

  /** The next page says that the fund has the notice, so it opens only once the fund has answered. */
  private declareStay(country: Country, period: StayPeriod): void {
    // Stored before the comparison, so the period is also in place when the notice turns out to be
    // taken already and nothing is sent.
    this.countriesService.setSelectPeriodDate(period);
    const notice = this.noticeText(country, period);
    // The whole text is compared, so a change of day or reason that alters the wording is sent as
    // a new notice. `takenNotice` begins undefined, which means that a first confirmation goes to
    // the fund; a second one with the same text goes straight to the confirmation page.
    if (notice === this.form.takenNotice) {
      void this.navigateForward(CONFIRMATION);
      return;
    }
    this.submit(() => this.sendNotice(notice), {
      label: 'FormVacationPage - clickOnPrimaryButton() - err',
      setLoading: isSending => (this.isSending = isSending),
      // Gets the very text that was sent, not one rebuilt from the form, which the member may have
      // changed while the request ran. After a failure `takenNotice` keeps its old value, so a new
      // tap sends the notice again.
      next: () => this.confirmStay(notice, period),
      receipt: () => ({ page: CONFIRMATION }),
      error: failure => this.showFailure(failure),
    });
  }

  private async confirmStay(notice: string, period: StayPeriod): Promise<void> {
    // Recorded first, before the check on the screen, so that a member who has left and comes back
    // to the same form doesn't send the notice twice.
    this.form.takenNotice = notice;
    this.track({ ToolStep: GtmToolStep.END });
    // Opening the confirmation would pull a member away from the page that he is on by now, so the
    // message is shown there instead and this method stops.
    if (!this.isOnScreen) {
      await this.lateWrites.showTaken(NOTICE_TAKEN);
      return;
    }
    // A member who left and came back meanwhile has restored the period that held when this page was opened.
    this.countriesService.setSelectPeriodDate(period);
    await this.navigateForward(CONFIRMATION);
  }

  private noticeText(country: Country, period: StayPeriod): string {
    const niss = this.currentUserService.getUser()?.userId ?? '';
    // The reason is the translation key of the checked item, such as `FORM-VACATION.REASONS.WORK`,
    // not the translated words. It is undefined when no item is checked.
    const reason = this.form.reasonRadio.selectItemsData?.find(({ isChecked }) => isChecked)?.text;
    return stayNoticeText(this.translateService, { niss, country, period, reason });
  }

  private sendNotice(notice: string): Observable<true> {
    return this.crmWebrequestService.sendICrmWebRequest(
      this.translateService.instant('FORM-VACATION.WEBREQUEST.SUBJECT'),
      notice,
      this.currentUserService.getUser()?.federation ?? null,
      false,
      WebRequestOrigin.APP_MOBILE,
      CrmRequestTag.KELO_DATES_SEJOUR,
    );
  }
}

/** Outside the zone of the European card, the medical adviser has to agree to a stay during an incapacity. */
function formTexts(country: Country, isIndemnityFlow: boolean): FormTexts {
  // In the indemnity flow, a country with the European card gives `true && !true`, so false: the
  // spread of `false` adds nothing and both texts stay absent. A country without the card gives
  // true, and both are added. Outside that flow the card makes no difference.
  const needsAgreement = isIndemnityFlow && !country.coveredByEuropeanCard;
  return {
    navBarDetailsData: {
      title: isIndemnityFlow ? 'FORM-VACATION.HEADER-TITLE' : 'CEAM.TITLE',
      defaultBackUrl: '/abroad-vacation/country-details',
    },
    title: country.name,
    ...(needsAgreement && {
      description: 'FORM-VACATION.DESCRIPTION-WITH-DOCTOR-ADVICE',
      mailTitle: 'FORM-VACATION.MAIL',
    }),
  };
}

/** What the member fills in, and what the fund has of it. */
function beginForm() {
  // Makes new objects at each call. `ionDateTimeChanged` writes into `selectLengthPeriod`, so a
  // shared constant here would carry the days of one stay over to the next.
  return {
    selectLengthPeriod: { title: 'FORM-VACATION.DURATION-VACATION', ...initialStayDays() },
    chosenDates: {},
    reasonRadio: completeTravelReasonRadio(),
    /** The last notice that the fund took. A member who comes back and confirms the same stay doesn't send it again. */
    takenNotice: undefined as string | undefined,
  };
}

/**
 * One reason is checked from the start, so a member who doesn't touch the radio declares a holiday
 * and the notice still has a reason.
 */
function completeTravelReasonRadio(): RadioData<TravelReason> {
  return {
    title: 'FORM-VACATION.REASON-VACATION',
    selectItemsData: [
      { text: 'FORM-VACATION.REASONS.HOLIDAY', value: TravelReason.HOLIDAY, isChecked: true },
      { text: 'FORM-VACATION.REASONS.WORK', value: TravelReason.WORK, isChecked: false },
    ],
  };
}
