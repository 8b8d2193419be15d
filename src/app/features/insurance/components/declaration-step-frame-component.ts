/*
 * Wraps the projected fields of a step in a grey page with a title message on top. It holds no
 * state: the record comes in from the form that uses the frame, and the two page events are passed
 * straight back to it.
 */
import { Component, input, output } from '@angular/core';
import { MessageComponent } from '@ui/components/message-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';

/** The header and the title around the fields of a form step of the declaration. */
@Component({
  selector: 'app-declaration-step-frame',
  imports: [MessageComponent, PageComponent, TextPipe],
  template: `
    <app-page
      isGrey
      [header]="record()?.navBardDetailsData"
      [isWaiting]="!record()"
      (rightBtnClickedEvent)="rightBtnClickedEvent.emit()"
      (closePageEvent)="closePageEvent.emit()"
    >
      <app-message class="start">
        <h2 class="C05AA">{{ record()?.title | text }}</h2>
      </app-message>
      <ng-content />
    </app-page>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class DeclarationStepFrameComponent {
  /**
   * While this is undefined the page is told to wait. The projected content is not held back here,
   * so a form must guard its own fields against a missing record.
   */
  readonly record = input<{ navBardDetailsData: NavBarDetailsData; title: string }>();
  readonly rightBtnClickedEvent = output();
  readonly closePageEvent = output();
}
