import { Component, inject } from '@angular/core';
import { MeetingSubject } from '@core/model/appointment/meeting-subject';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { TextAreaFormTemplateComponent } from '@ui/templates/text-area-form/text-area-form-template-component';
import type { TextAreaFormTemplateData } from '@ui/templates/text-area-form/text-area-form-template-data';
import { flowHeader } from '../../data/flow-header';
import { IRdvService } from '../../data/i-rdv-service';
import { injectGoToSlots } from './go-to-slots';

/** A reason in the member's own words. Only a link leads here. */
@Component({
  selector: 'app-other-subject',
  imports: [TextAreaFormTemplateComponent],
  template: `
    <app-text-area-form-template
      [textAreaFormData]="textAreaFormData"
      (ionInput)="textChanged($any($event).detail.value)"
      (navRightBtnEvent)="next($event)"
    />
  `,
})
export class OtherSubjectPage extends BasePage {
  private readonly iRdvService = inject(IRdvService);

  private readonly isSelf = inject(MemberContextService).memberContext()?.isSelf ?? true;
  private readonly header = flowHeader('IRDV.OTHER-SUBJECT-PAGE.TITLE', {
    rightBtnText: 'SHARED.NEXT',
    rightBtnIsDisabled: true,
  });
  private readonly goToSlots = injectGoToSlots(this, this.header);
  protected readonly textAreaFormData: TextAreaFormTemplateData = {
    navbarDetailsData: this.header,
    divider: 'IRDV.OTHER-SUBJECT-PAGE.DIVIDER',
    placeholder: this.isSelf ? 'IRDV.OTHER-SUBJECT-PAGE.PLACEHOLDER' : 'IRDV.OTHER-SUBJECT-PAGE.PACH-PLACEHOLDER',
    errorMessage: 'IRDV.OTHER-SUBJECT-PAGE.ERROR-MESSAGE',
    backgroundColor: 'grey',
  };

  constructor() {
    super('i-rdv/other-subject');
  }

  /** The template's own event comes only when the field is left, which would keep "Suivant" disabled while typing. */
  protected textChanged(text: string | null | undefined): void {
    this.header.rightBtnIsDisabled = this.textAreaFormData.errorInForm = !text;
  }

  protected next(text: string): void {
    this.iRdvService.setComment(text);
    this.iRdvService.setSubjectMeetingId(MeetingSubject.others);
    this.goToSlots();
  }
}
