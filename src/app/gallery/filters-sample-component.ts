/*
 * Shows a button that opens the refund filters in a modal, then states whether the list would be
 * filtered. A tap loads the filter component and the two services on demand, selects three sample
 * members, prepares the filter data on the first tap and waits for the modal to give its answer.
 * That answer goes through the filter service, and the resulting label lands in the signal that
 * the template shows.
 */
import { Component, Injector, inject, signal } from '@angular/core';
import type { MemberData } from '@core/model/member/member-data';
import { ButtonComponent } from '@ui/components/button-component';
import { isRecordWith } from '@ui/modal/is-record-with';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/**
 * An import type disappears at compile time, so this name adds no static dependency on the refunds
 * code.
 */
type CollapsableFiltersData = import('@features/refunds/data/collapsable-filters-data').CollapsableFiltersData;

/** The filters sheet as the list of refunds opens it. It belongs to the refunds, so it is loaded as a page would be. */
@Component({
  selector: 'app-filters-sample',
  imports: [ButtonComponent],
  template: `
    <p class="C05AC" role="status">{{ answer() }}</p>
    <app-button look="C08B" text="Filtrer une liste" (tapped)="openFilters()" />
  `,
})
export class FiltersSampleComponent {
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  /**
   * Needed because the service classes are known only after the dynamic imports, and inject() no
   * longer works after an await.
   */
  private readonly injector = inject(Injector);
  /**
   * Unset until the first tap; later taps hand the same object to the modal again.
   */
  private filters?: CollapsableFiltersData;
  protected readonly answer = signal('');

  protected async openFilters(): Promise<void> {
    const [{ CollapsableFiltersComponent }, { CollapsableFiltersService }, { MobileMembersService }] =
      await Promise.all([
        import('@features/refunds/components/collapsable-filters/collapsable-filters-component'),
        import('@features/refunds/data/collapsable-filters-service'),
        import('@shell/session/mobile-members-service'),
      ]);
    const family = ['Anne', 'Léa', 'Hugo'].map(firstName => ({ firstName, lastName: 'Martin' }) as MemberData);
    // Each tap sets this selection anew, with all three members checked.
    this.injector.get(MobileMembersService).setSelectedMembers(family.map(value => ({ value, isChecked: true })));
    const service = this.injector.get(CollapsableFiltersService);
    this.filters ??= service.initCollapsableFiltersTemplateData(2, 'Les trois dernières années', true, false);
    const answer = await this.multiModalBaseService.openStepAndWait(
      {
        component: CollapsableFiltersComponent,
        componentProps: { collapsableFiltersData: this.filters },
        breakpoints: [0, 0.5, 0.6, 0.7, 0.8, 0.9, 1],
        initialBreakpoint: 0.7,
      },
      isRecordWith<CollapsableFiltersData>('yearsCheckboxes'),
    );
    this.answer.set(service.checkIfAFilterIsApplied(answer) ? 'Liste filtrée' : 'Liste entière');
  }
}
