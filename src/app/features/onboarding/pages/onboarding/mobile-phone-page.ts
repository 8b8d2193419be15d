/*
 * Lets the member fill in a mobile and a fixed number, and saves both with one submit. `init`
 * builds a single mutable record from the stored user; the input checks, the loading state and the
 * error messages then all work on that record. A submit tracks the step, clears old errors, runs
 * the two changes side by side and has the record checked before the bank account page opens.
 * Skipping opens the same page without sending a number.
 */
import { Component, inject } from '@angular/core';
import { type Observable, catchError, forkJoin, of, tap } from 'rxjs';
import { InputMasks } from '@core/rules/input-masks';
import { PhoneBusinessService } from '@core/rules/phone-business-service';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolStepName, GtmToolValidation, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { MobilePersonalDataService } from '@features/personal-data/data/mobile-personal-data-service';
import { MobilePhoneService, type PhoneChangeError } from '@features/personal-data/data/mobile-phone-service';
import { allowToSkip, onboardingHeader } from '../../data/onboarding-header';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

/** The mobile number, and the fixed one under it. */
@Component({
  selector: 'app-mobile-phone',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="form"
      (infoInputOnChangeEvent)="checkMobile()"
      (optionalInputOnChangeEvent)="checkPhone()"
      (footerBtnClickedEvent)="changePhone()"
      (validateEvent)="changePhone()"
      (upperRightButtonClickedEvent)="sendAnalyticsAndGoToBankAccountPage()"
    />
  `,
})
export class MobilePhonePage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly mobilePhoneService = inject(MobilePhoneService);
  private readonly phoneBusinessService = inject(PhoneBusinessService);
  private readonly track = injectTracker(ONBOARDING_TOOL);

  /** The template writes what the member types into this record. */
  protected form?: PersonalDataModifyData;

  constructor() {
    super('onboarding/mobile-phone');
  }

  /**
   * Has to run before any handler of the template, since those read `this.form!` without a check.
   * With no user, `?? {}` leaves both numbers undefined and the fields are built from empty
   * strings.
   */
  override init(): void {
    const { mobile, phone } = this.currentUserService.getUser() ?? {};
    this.form = {
      navBarDetailsData: onboardingHeader('SHARED.SKIP'),
      pictogram: './assets/icons/icon_mobile_accent.svg',
      title: 'ONBOARDING.MOBILE.TITLE',
      subtitle: 'ONBOARDING.MOBILE.SUBTITLE',
      description: 'ONBOARDING.MOBILE.DESCRIPTION',
      divider: 'SHARED.MOBILE-PHONE',
      info: this.phoneBusinessService.slicePhoneNumber(mobile ?? ''),
      placeholder: 'SHARED.YOUR-PHONE-MOBILE',
      mask: InputMasks.PHONE_MASK,
      isPhoneNumber: true,
      optional: {
        divider: 'SHARED.FIXED-PHONE',
        info: this.phoneBusinessService.defaultPhoneMask(phone ?? ''),
        placeholder: 'SHARED.YOUR-PHONE-FIXE',
        mask: InputMasks.PHONE_MASK,
      },
      footerBtnContent: 'SHARED.NEXT',
      footerBtnStyle: 'C08A',
    };
  }

  /**
   * The check comes first because `allowToSkip` gets the same record and so sees whatever the
   * check changed on it.
   */
  protected checkMobile(): void {
    this.mobilePhoneService.checkMainPhoneInput(this.form);
    allowToSkip(this.form!);
  }

  /**
   * Same order as in `checkMobile`, but for the number held under `optional`.
   */
  protected checkPhone(): void {
    this.mobilePhoneService.checkOptionalPhoneInput(this.form, true);
    allowToSkip(this.form!);
  }

  /**
   * Reached from both the footer button and the template's `validateEvent`. The record is held in
   * a local so that the sending, the loading state and the refusal refer to one object for the
   * whole submit.
   */
  protected changePhone(): void {
    const form = this.form!;
    this.submit(() => this.sendNumbers(form), {
      label: 'MobilePhonePage - changePhone() - err',
      setLoading: isLoading => this.mobilePersonalDataService.changeServiceIsLoading(form, isLoading),
      next: () => this.goToBankAccountPage(),
      receipt: () => undefined,
      refusal: () => this.mobilePersonalDataService.buildRefusal(form),
    });
  }

  /**
   * Tracks a skip for both numbers, since one tap leaves both unanswered. Typed text is not sent.
   * The promise is dropped with `void` because nothing here waits for the navigation.
   */
  protected sendAnalyticsAndGoToBankAccountPage(): void {
    this.sendEvents(GtmToolValidation.SKIP, GtmToolValidation.SKIP);
    void this.goToBankAccountPage();
  }

  private sendNumbers(form: PersonalDataModifyData): Observable<unknown> {
    const { mobile, phone } = this.currentUserService.getUser() ?? {};
    this.sendEvents(
      mobile ? GtmToolValidation.NOT_MODIFIED : GtmToolValidation.MODIFIED,
      phone ? GtmToolValidation.NOT_MODIFIED : GtmToolValidation.MODIFIED,
    );
    // The errors of the last try must not hold up this one.
    form.error = form.optional!.error = false;
    // `forkJoin` emits once, after both changes have completed. `change` turns a failure into an
    // ordinary value, so a refused number does not cancel the other one. For example, if the
    // mobile number fails and the fixed one succeeds, the fixed one is stored, the mobile error is
    // put on the form, and only then does `requireNoError` look at the form.
    return forkJoin([this.change(form.info, true), this.change(form.optional!.info, false)]).pipe(
      tap(() => this.mobilePersonalDataService.requireNoError(form)),
    );
  }

  /**
   * Saves one number and copies only that one into the stored user. With `isMobile` true,
   * `[field]` becomes the key `mobile` and `phone` is left out of the update, so two changes
   * running together do not write over each other's field. The error handler takes
   * `errorPhoneMessage` straight from the error, so what fails here must be an object; `!isMobile`
   * tells `showErrorMessage` that the optional field is meant.
   */
  private change(number: string | null | undefined, isMobile: boolean): Observable<unknown> {
    const field = isMobile ? 'mobile' : 'phone';
    return this.mobilePhoneService.addOrChangePhone(number, this.currentUserService.getUser(), isMobile).pipe(
      // The unlock may have renewed the user's record meanwhile.
      tap(saved => this.currentUserService.applyMemberInfo(saved.userId, { [field]: saved[field] })),
      catchError(({ errorPhoneMessage }: PhoneChangeError) =>
        of(this.mobilePersonalDataService.showErrorMessage(this.form, errorPhoneMessage, !isMobile)),
      ),
    );
  }

  private goToBankAccountPage(): Promise<void> {
    return this.navigateForward('/onboarding/bank-account');
  }

  /**
   * Sends two events with the same step and different substeps, one for each number. The local
   * constant is capitalised because the shorthand property turns its name into the key of the
   * event.
   */
  private sendEvents(mobile: GtmToolValidation, phone: GtmToolValidation): void {
    const ToolStepName = GtmToolStepName.MOBILE_PHONE;
    this.track({ ToolStepName, ToolSubstepName: GtmToolStepName.MOBILE, ToolValidation: mobile });
    this.track({ ToolStepName, ToolSubstepName: GtmToolStepName.PHONE, ToolValidation: phone });
  }
}
