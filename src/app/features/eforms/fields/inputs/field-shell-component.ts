import { Component, ViewEncapsulation, booleanAttribute, input, output } from '@angular/core';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import { BaseInput } from './base-input';

/**
 * The frame of a text box, in the look of the app's other fields: the label inside on top, and a cross that empties the
 * box. The box is its content and carries `appFieldBox`; what is marked `end` stands after the cross.
 */
@Component({
  selector: 'app-field-shell',
  imports: [PictoComponent, TextPipe],
  template: `
    <!-- eslint-disable-next-line @angular-eslint/template/label-has-associated-control -- the box is the content -->
    <label>
      @if (label()) {
        <span class="field-label">{{ label() }}{{ required() ? '&nbsp;*' : '' }}</span>
      }
      <span class="field-value"><ng-content /></span>
    </label>
    @if (isClearable() && !disabled()) {
      <!-- The box keeps the focus: losing it could choose a highlighted item. -->
      <button
        type="button"
        class="field-button"
        [attr.aria-label]="('EFORMS.EFORMS-FIELD.CLEAR' | text) + ' ' + (label() ?? '')"
        (mousedown)="$event.preventDefault()"
        (click)="cleared.emit(); $event.stopPropagation()"
      >
        <app-picto icon="./assets/icons/icon_cross_dark.svg" />
      </button>
    }
    <ng-content select="[end]" />
  `,
  styleUrl: './field-shell-component.scss',
  // The styles must reach the box, which belongs to the view of the caller.
  encapsulation: ViewEncapsulation.None,
  host: { '[class.invalid]': 'invalid()', '[class.disabled]': 'disabled()' },
})
export class FieldShellComponent extends BaseInput {
  readonly isClearable = input(false, { transform: booleanAttribute });
  readonly cleared = output();
}
