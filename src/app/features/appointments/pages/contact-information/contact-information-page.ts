import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { type Observable, catchError, forkJoin, of, tap } from 'rxjs';
import { FlowName } from '@core/model/app/flow-name';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { NavigationService } from '@core/store/navigation-service';
import { type EmailChangeError, MobileEmailService } from '@features/personal-data/data/mobile-email-service';
import { MobilePersonalDataService } from '@features/personal-data/data/mobile-personal-data-service';
import { MobilePhoneService, type PhoneChangeError } from '@features/personal-data/data/mobile-phone-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { MembersService } from '@shell/session/members-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { ContactFields } from '../../data/contact-fields';
import { flowHeader } from '../../data/flow-header';

const APPOINTMENT = {
  ownSubtitle: 'CONTACT-INFORMATION.SUBTITLE',
  dependantSubtitle: 'CONTACT-INFORMATION.PACH-SUBTITLE',
  nextRoute: '/i-rdv/subject',
  tool: { ToolFunctionality: GtmToolFunctionality.RDV, ToolCategory: GtmToolCategory.CONTACT },
};
const HOSPITALIZATION = {
  ownSubtitle: 'CONTACT-INFORMATION.HOSPI-SUBTITLE',
  dependantSubtitle: 'CONTACT-INFORMATION.HOSPI-SUBTITLE',
  nextRoute: '/hospitalization-declaration/hospitalization-informations',
  tool: { ToolFunctionality: GtmToolFunctionality.DECLARATION_HOSPI, ToolCategory: GtmToolCategory.DECLARE },
};
const OTHER_FLOW = { ...APPOINTMENT, tool: { ...APPOINTMENT.tool, ToolFunctionality: GtmToolFunctionality.CONTACT } };

/**
 * Before an appointment or a hospital stay is announced, the member checks where the confirmation will go. The summary
 * of either opens the same screen as a modal step.
 */
@Component({
  selector: 'app-contact-information',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="personalDataModifyData"
      (infoInputOnChangeEvent)="mobileEmailService.checkEmail(personalDataModifyData)"
      (optionalInputOnChangeEvent)="mobilePhoneService.checkOptionalPhoneInput(personalDataModifyData)"
      (upperRightButtonClickedEvent)="validate()"
    />
  `,
})
export class ContactInformationPage extends BasePage implements ViewWillEnter {
  protected readonly mobileEmailService = inject(MobileEmailService);
  protected readonly mobilePhoneService = inject(MobilePhoneService);
  private readonly contactFields = inject(ContactFields);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly membersService = inject(MembersService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly navigationService = inject(NavigationService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.CONTACT,
    ToolStep: GtmToolStep.TWO,
    ToolStepName: GtmToolStepName.CONTACT_DATAS,
  });

  protected personalDataModifyData?: PersonalDataModifyData;
  /** The page's own copy, into which each successful save writes its value. */
  private member!: MemberData;

  constructor() {
    super('contact-information');
  }

  ionViewWillEnter(): void {
    const context = this.memberContextService.memberContext();
    if (!context) {
      return;
    }
    this.member = { ...context.member };
    this.personalDataModifyData = {
      navBarDetailsData: flowHeader('SHARED.CONTACT-INFORMATION', { rightBtnText: 'SHARED.VALIDATE' }),
      title: context.isSelf ? 'CONTACT-INFORMATION.TITLE' : 'CONTACT-INFORMATION.PACH-TITLE',
      subtitle: context.isSelf ? this.flow.ownSubtitle : this.flow.dependantSubtitle,
      ...this.contactFields.of(this.member),
    };
    this.getSelectedMemberInformation(this.personalDataModifyData);
  }

  protected validate(): void {
    const data = this.personalDataModifyData!;
    this.submit(() => this.saveBoth(data), {
      label: 'ContactInformationPage - validate() - err',
      setLoading: isLoading => this.mobilePersonalDataService.changeServiceIsLoading(data, isLoading),
      next: () => this.goToNextStep(),
      receipt: () => (this.isModalStep ? undefined : { page: this.flow.nextRoute }),
      refusal: () => this.mobilePersonalDataService.buildRefusal(data),
    });
  }

  private get flow() {
    const name = this.navigationService.getFlowName();
    if (name === FlowName.hospitalizationDeclaration) {
      return HOSPITALIZATION;
    }
    return name === FlowName.iRdv ? APPOINTMENT : OTHER_FLOW;
  }

  private getSelectedMemberInformation(data: PersonalDataModifyData): void {
    const { member } = this;
    this.load(this.membersService.getPersonalMemberInformation(member.userId), {
      label: 'ContactInformationPage - getSelectedMemberInformation() - err',
      setLoading: isLoading => this.mobilePersonalDataService.changeServiceIsLoading(data, isLoading),
      next: answer => {
        if (answer) {
          const contactData = { email: answer.email, mobile: answer.mobile };
          this.currentUserService.applyMemberInfo(member.userId, contactData);
          Object.assign(data, this.contactFields.of(Object.assign(member, contactData)));
        }
      },
    });
  }

  /** One save may succeed while the other fails. A failure is shown on its own field, and then both have failed. */
  private saveBoth(data: PersonalDataModifyData): Observable<unknown> {
    const { member } = this;
    const [email, mobile] = [data.info, data.optional!.info];
    data.error = data.optional!.error = false;
    if (this.mobileEmailService.hasChangeEmail(email, member)) {
      this.track({ ...this.flow.tool, ToolSubstepName: GtmToolStepName.EMAIL });
    }
    if (this.mobilePhoneService.hasChangePhone(mobile, member, true)) {
      this.track({ ...this.flow.tool, ToolSubstepName: GtmToolStepName.MOBILE });
    }
    return forkJoin([
      this.mobileEmailService.addOrChangeEmail(email, member).pipe(
        tap(saved => this.currentUserService.applyMemberInfo(saved.userId, { email: saved.email })),
        catchError(({ errorMailMessage }: EmailChangeError) =>
          of(this.mobilePersonalDataService.showErrorMessage(data, errorMailMessage)),
        ),
      ),
      this.mobilePhoneService.addOrChangePhone(mobile, member, true).pipe(
        tap(saved => this.currentUserService.applyMemberInfo(saved.userId, { mobile: saved.mobile })),
        catchError(({ errorPhoneMessage }: PhoneChangeError) =>
          of(this.mobilePersonalDataService.showErrorMessage(data, errorPhoneMessage, true)),
        ),
      ),
    ]).pipe(tap(() => this.mobilePersonalDataService.requireNoError(data)));
  }

  private goToNextStep(): Promise<void> {
    return this.isModalStep ? this.closeScreen() : this.navigateForward(this.flow.nextRoute);
  }
}
