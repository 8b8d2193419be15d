import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { MeetingSubject } from '@core/model/appointment/meeting-subject';
import type { SubjectMeeting } from '@core/model/appointment/subject-meeting';
import { GtmToolStep, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import type { ListRadioData } from '@ui/templates/list-radio/list-radio-data';
import { ListRadioTemplateComponent } from '@ui/templates/list-radio/list-radio-template-component';
import { BOOKING_TOOL } from '../../data/booking-tool';
import { flowHeader } from '../../data/flow-header';
import { IRdvService } from '../../data/i-rdv-service';
import { offeredSubjects, subjectItem } from '../../data/subject-items';
import { injectGoToSlots } from './go-to-slots';

/** The reasons for which a meeting can be booked. */
@Component({
  selector: 'app-subject',
  imports: [ListRadioTemplateComponent],
  template: `
    <app-list-radio-template
      [listRadioData]="listRadioData"
      (radioSelectedEvent)="subjectChosen($event)"
      (rightBtnClickedEvent)="next()"
    />
  `,
})
export class SubjectPage extends BasePage {
  private readonly iRdvService = inject(IRdvService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker(BOOKING_TOOL);

  private readonly isSelf = inject(MemberContextService).memberContext()?.isSelf ?? true;
  private readonly header = flowHeader('IRDV.TITLE', { rightBtnText: 'SHARED.NEXT', rightBtnIsDisabled: true });
  private readonly goToSlots = injectGoToSlots(this, this.header);
  protected readonly listRadioData: ListRadioData = {
    navbarDetailsData: this.header,
    title: 'IRDV.SUBJECTS-PAGE.TITLE',
  };
  private subjects: SubjectMeeting[] = [];
  private chosen?: SubjectMeeting;

  constructor() {
    super('i-rdv/subject');
  }

  override init(): void {
    this.load(this.iRdvService.getSubjectMeetings(), {
      label: 'SubjectPage - setMeetingSubjects() - err',
      setLoading: isLoading => (this.listRadioData.dataAreLoaded = !isLoading),
      next: subjects => this.setMeetingSubjects(subjects),
      error: () => (this.listRadioData.isUnavailable = true),
    });
  }

  protected subjectChosen(subjectId: unknown): void {
    // The slots that are being read belong to the subject of the draft, so that one must not change meanwhile.
    if (this.header.serviceIsLoading) {
      this.listRadioData.radioData!.selectItemsData!.forEach(item => (item.isChecked = item.value === this.chosen?.id));
      return;
    }
    this.chosen = this.subjects.find(({ id }) => id === subjectId);
    this.iRdvService.setSubjectMeetingId(this.chosen?.id);
    this.header.rightBtnIsDisabled = false;
  }

  protected next(): void {
    const { id, name } = this.chosen!;
    this.track({ ToolStep: GtmToolStep.THREE, ToolStepName: GtmToolStepName.SUBJECT, ToolSubstepName: name });
    if (id === MeetingSubject.socialService) {
      void this.navigateForward('/i-rdv/social-service');
    } else {
      this.goToSlots();
    }
  }

  private setMeetingSubjects(subjects: SubjectMeeting[]): void {
    this.subjects = offeredSubjects(subjects, this.translateService.instant('IRDV.SUBJECTS-PAGE.SOCIAL-SERVICE'));
    this.listRadioData.radioData = {
      description: this.isSelf ? 'IRDV.SUBJECTS-PAGE.DIVIDER' : 'IRDV.SUBJECTS-PAGE.PACH-DIVIDER',
      selectItemsData: this.subjects.map(subjectItem),
    };
  }
}
