/*
 * Renders the component class that the active route carries in its data, with the route's own path
 * as the page title.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PageComponent } from '@ui/components/page-component';

/** The samples of one family of components, on one page. */
@Component({
  selector: 'app-component-samples',
  imports: [NgComponentOutlet, PageComponent],
  template: `
    <app-page isGrey [header]="{ title: route.routeConfig?.path, defaultBackUrl: '/gallery' }">
      <ng-container [ngComponentOutlet]="samples" />
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class ComponentSamplesPage {
  protected readonly route = inject(ActivatedRoute).snapshot;
  /**
   * The cast is not checked at run time: a route that uses this page must put a component class
   * under 'samples'.
   */
  protected readonly samples = this.route.data['samples'] as Type<unknown>;
}
