/*
 * Reads a template name and a sample name from the route, loads the template and renders it with
 * the inputs of that sample. The screen stays empty until the import has finished.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type TemplateSamples, templates } from './samples';

/** One sample of a page template. It fills the screen, as it does in the app. */
@Component({
  selector: 'app-template-sample',
  imports: [NgComponentOutlet],
  template: `
    @if (shown(); as shown) {
      <ng-container [ngComponentOutlet]="shown.template" [ngComponentOutletInputs]="shown.samples[sample]" />
    }
  `,
  host: { class: 'ion-page' },
})
export class TemplateSamplePage {
  private readonly parameters = inject(ActivatedRoute).snapshot.params;
  protected readonly sample = this.parameters['sample'] as string;
  protected readonly shown = signal<TemplateSamples | undefined>(undefined);

  constructor() {
    // For a name that `templates` lacks, `?.` skips the call and the `then` as well, so `shown`
    // stays undefined and nothing is rendered.
    void templates[this.parameters['template']]?.().then(samples => this.shown.set(samples));
  }
}
