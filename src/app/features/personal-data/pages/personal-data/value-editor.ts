import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { GtmToolCategory, injectTracker } from '@shell/analytics/gtm-tracker';
import type { BasePage } from '@shell/page/base-page';
import { type MemberContext, MemberContextService } from '@shell/session/member-context-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobilePersonalDataService } from '../../data/mobile-personal-data-service';
import { PERSONAL_INFORMATION_TOOL } from '../../data/personal-information-tool';

/** The fields of a form, and the title of its header. */
export type ValueForm = PersonalDataModifyData & { header: string };

interface Saving {
  label: string;
  send: (form: PersonalDataModifyData, context: MemberContext) => Observable<unknown>;
  /** Reads the text to show under the field from a failure of `send`. */
  errorTextOf: (failure: unknown) => string;
}

/**
 * The form that changes one value of a member: the `member` of the record that the step was given, else the one who was
 * selected when it opened. Saving closes the screen.
 */
export class ValueEditor {
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  readonly track = injectTracker({ ...PERSONAL_INFORMATION_TOOL, ToolCategory: GtmToolCategory.MANAGE_DATA });

  /** The template writes what the member types into this record. */
  personalDataModify?: PersonalDataModifyData;
  private context!: MemberContext;

  constructor(private readonly page: BasePage) {}

  /** Call it in `ngOnInit`: the form needs no request, and a modal that waited for `init()` would open empty. */
  open(caller: string, buildForm: (context: MemberContext) => ValueForm): void {
    const context = this.memberContextService.requireMember(caller, this.page.data()?.member);
    if (!context) {
      this.multiModalBaseService.closeAllModals();
      return;
    }
    this.context = context;
    const { header, ...fields } = buildForm(context);
    this.personalDataModify = {
      navBarDetailsData: { title: header, hasToManagedCloseModalInsteadOfBack: true, serviceIsLoading: false },
      footerBtnContent: 'SHARED.VALIDATE',
      footerBtnStyle: 'C08A',
      ...fields,
    };
  }

  save({ label, send, errorTextOf }: Saving): void {
    const form = this.personalDataModify!;
    // The Enter key still works while the saved screen is closing.
    if (!this.page.isOnScreen) {
      return;
    }
    const clearErrorAndSend = () => {
      form.error = false;
      return send(form, this.context);
    };
    this.page.submit(clearErrorAndSend, {
      label,
      setLoading: isLoading => this.mobilePersonalDataService.changeServiceIsLoading(form, isLoading),
      next: () => this.page.closeScreen(),
      receipt: () => undefined,
      error: failure => this.mobilePersonalDataService.showErrorMessage(form, errorTextOf(failure)),
      refusal: () => this.mobilePersonalDataService.buildRefusal(form),
    });
  }
}
