import { Component, Injector, afterNextRender, booleanAttribute, inject, input, output } from '@angular/core';
import { IonButton, IonSpinner } from '@ionic/angular/standalone';
import { TextPipe } from './text-pipe';

/** "C08A" the one main action, "C08C" the second choice, "C08B" further actions on grey, "C08D" text alone. */
export type ButtonLook = 'C08A' | 'C08B' | 'C08C' | 'C08D' | '';

/**
 * The app's button. While it is loading, a spinner covers its label, so it keeps its size; only `isDisabled` blocks
 * taps. Without a text nothing is drawn. An image given as content is shown before the label.
 */
@Component({
  selector: 'app-button',
  imports: [IonButton, IonSpinner, TextPipe],
  template: `
    @if (text()) {
      <ion-button
        type="button"
        expand="block"
        [attr.id]="elementId()"
        [class]="look()"
        [disabled]="isDisabled()"
        [attr.aria-busy]="isLoading() || null"
        (click)="tap()"
      >
        @if (isLoading()) {
          <ion-spinner aria-hidden="true" />
        }
        <span [class.covered]="isLoading()"><ng-content /><span [innerHTML]="text() | text"></span></span>
      </ion-button>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    :host(:empty) {
      display: none;
    }
    ion-button {
      margin-inline: 0;
    }
    ion-spinner {
      position: absolute;
    }
    .covered {
      opacity: 0;
    }
    span {
      white-space: normal;
    }
  `,
})
export class ButtonComponent {
  readonly text = input.required<string | undefined>();
  readonly look = input<ButtonLook>('C08A');
  readonly isDisabled = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly elementId = input<string>();
  readonly tapped = output();

  private readonly injector = inject(Injector);
  private isAnswered = true;

  /** A second tap is ignored until the view has been updated after the first, which may have disabled the button. */
  protected tap(): void {
    if (this.isAnswered && !this.isDisabled()) {
      this.isAnswered = false;
      afterNextRender(() => (this.isAnswered = true), { injector: this.injector });
      this.tapped.emit();
    }
  }
}
