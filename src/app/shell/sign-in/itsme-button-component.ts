import { Component, inject, input, output } from '@angular/core';
import { ButtonComponent } from '@ui/components/button-component';
import { ItsmeService } from '../links/itsme-service';

/**
 * Leads to the itsme app, and shows a spinner until it opens and while the member who has come back is being signed in.
 * With a `text`, a second button offers another way in, or stops that sign-in.
 */
@Component({
  selector: 'app-itsme-button',
  imports: [ButtonComponent],
  template: `
    @let isBusy = itsmeService.isBusy();
    <app-button
      text="ITSME-LOGIN.IDENTIFY"
      [isLoading]="isBusy"
      [isDisabled]="isBusy"
      (tapped)="itsmeService.launchItsMe()"
    >
      <img src="./assets/logos/logo-itsme.svg" alt="" />
    </app-button>
    @if (text()) {
      @if (itsmeService.connectionWithItsMe()) {
        <app-button look="C08D" text="SHARED.CANCEL" (tapped)="itsmeService.cancelConnectionWithItsMe()" />
      } @else {
        <app-button look="C08D" [text]="text()" (tapped)="itsmeLinkTapped()" />
      }
    }
  `,
  styles: `
    img {
      height: 1em;
      margin-inline-end: 0.75rem;
      vertical-align: middle;
    }
  `,
})
export class ItsmeButtonComponent {
  protected readonly itsmeService = inject(ItsmeService);

  readonly text = input('');
  readonly itsmeEventEmitter = output();

  protected itsmeLinkTapped(): void {
    this.itsmeEventEmitter.emit();
  }
}
