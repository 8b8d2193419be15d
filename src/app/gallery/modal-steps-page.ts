/*
 * Opens one of two sample modal steps and shows the text it answers with in a status line. Both
 * buttons call `open`, which waits for the step to close and then writes to the `answer` signal.
 */
import { Component, inject, signal } from '@angular/core';
import { ButtonComponent } from '@ui/components/button-component';
import { PageComponent } from '@ui/components/page-component';
import type { ModalStep } from '@ui/modal/modal-step';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { ExampleStepPage } from './example-step-page';

const STEP: ModalStep = { component: ExampleStepPage, componentProps: { data: { name: 'A' } } };
/**
 * The spread takes over the component and its props, so both variants show the same page with the
 * same data object. Ionic expects the initial breakpoint to be one of those listed, as 0.7 is
 * here.
 */
const SHEET: ModalStep = { ...STEP, breakpoints: [0, 0.5, 0.6, 0.7, 0.8, 0.9, 1], initialBreakpoint: 0.7 };

/** How a screen opens modal steps and reads their answers. */
@Component({
  selector: 'app-modal-steps',
  imports: [ButtonComponent, PageComponent],
  template: `
    <app-page [header]="{ title: 'Étapes modales' }">
      <p class="C05AC" role="status">{{ answer() }}</p>
      <div footer>
        <app-button look="C08C" text="Ouvrir une feuille" (tapped)="open(sheet)" />
        <app-button text="Ouvrir une étape" (tapped)="open(step)" />
      </div>
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class ModalStepsPage {
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  protected readonly step = STEP;
  protected readonly sheet = SHEET;
  protected readonly answer = signal('');

  protected async open(step: ModalStep): Promise<void> {
    // Cleared first, or the previous answer would stay on screen while the new step is open.
    this.answer.set('');
    const answer = await this.multiModalBaseService.openStepAndWait(step, value => typeof value === 'string');
    // `??` steps in for null and undefined alone, so an empty string would show as an empty
    // answer.
    this.answer.set(answer ?? 'pas de réponse');
  }
}
