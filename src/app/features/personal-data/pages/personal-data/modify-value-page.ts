import { Directive, type OnInit, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { GtmToolCategory, injectTracker } from '@shell/analytics/gtm-tracker';
import { type MemberContext, MemberContextService } from '@shell/session/member-context-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataFormPage } from '../../data/personal-data-form-page';
import { PERSONAL_INFORMATION_TOOL } from '../../data/personal-information-tool';

/** The fields of a form, and the title of its header. */
export type ValueForm = PersonalDataModifyData & { header: string };

/** Changes one value of the member who was selected when the screen was created, and closes when that is saved. */
@Directive()
export abstract class ModifyValuePage extends PersonalDataFormPage implements OnInit {
  private readonly memberContextService = inject(MemberContextService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  protected readonly track = injectTracker({ ...PERSONAL_INFORMATION_TOOL, ToolCategory: GtmToolCategory.MANAGE_DATA });

  protected abstract readonly logLabels: { creation: string; save: string };
  protected context!: MemberContext;
  private isClosing = false;

  /** The form needs no request, so it does not wait for `init()`: the modal would open empty. */
  ngOnInit(): void {
    const context = this.memberContextService.requireMember(this.logLabels.creation);
    if (!context) {
      this.multiModalBaseService.closeAllModals();
      return;
    }
    this.context = context;
    const { header, ...fields } = this.openForm();
    this.personalDataModifyData = {
      navBarDetailsData: { title: header, hasToManagedCloseModalInsteadOfBack: true, serviceIsLoading: false },
      footerBtnContent: 'SHARED.VALIDATE',
      footerBtnStyle: 'C08A',
      ...fields,
    };
  }

  /** Reports the visit to analytics and gives the fields with their present values. */
  protected abstract openForm(): ValueForm;

  /** Runs after each change of any field. */
  protected abstract checkFields(): void;

  /** Saves what was typed. It fails with what `errorTextOf` reads. */
  protected abstract send(form: PersonalDataModifyData): Observable<unknown>;

  protected abstract errorTextOf(failure: unknown): string;

  /** The action of the second button of the footer. */
  protected openAlternative(): void {
    // Most forms have no such button.
  }

  protected save(): void {
    const form = this.personalDataModifyData!;
    // The Enter key also works while the button is disabled, and while the saved screen is closing.
    if (this.isClosing || form.serviceIsLoading || form.submitIsDisabled || form.optional?.submitIsDisabled) {
      return;
    }
    form.error = false;
    this.submit(() => this.send(form), {
      label: this.logLabels.save,
      setLoading: isLoading => this.setIsLoading(isLoading),
      next: () => this.closeAfterSaving(),
      error: failure => this.showError(this.errorTextOf(failure)),
    });
  }

  private async closeAfterSaving(): Promise<void> {
    if (this.isOnScreen) {
      // A routed page may have no page to go back to, and then stays usable.
      this.isClosing = !!this.multiModalBaseService.getModalContainer();
      await this.closeScreen();
    } else {
      this.mobilePersonalDataService.savedAfterClosing.next();
    }
  }
}
