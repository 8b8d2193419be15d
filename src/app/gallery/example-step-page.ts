/*
 * Opens further copies of itself as modal steps, so a stack of any depth can be built and taken
 * down by hand. The name in its data travels along: it forms the title, the name of the next step
 * and the answer given on going back. Other buttons close the whole stack or navigate to a page,
 * with or without asking for it as a modal.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { ButtonComponent } from '@ui/components/button-component';
import { PageComponent } from '@ui/components/page-component';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/** A modal step that does all that a step can do. */
@Component({
  selector: 'app-example-step',
  imports: [ButtonComponent, PageComponent],
  template: `
    <app-page [header]="header()">
      <div class="actions">
        <app-button look="C08C" text="Étape suivante" (tapped)="openNext()" />
        <app-button look="C08C" text="Une page comme étape" (tapped)="openPageAsStep()" />
        <app-button look="C08C" text="Tout fermer, puis une autre étape" (tapped)="closeAndOpenAnother()" />
        <app-button look="C08C" text="Changer de page" (tapped)="changePage()" />
      </div>
      <div footer>
        <app-button look="C08C" text="Tout fermer" (tapped)="multiModalBaseService.closeAllModals('tout fermé')" />
        <app-button text="Répondre" (tapped)="multiModalBaseService.goBack('réponse de ' + data()?.name)" />
      </div>
    </app-page>
  `,
  host: { class: 'ion-page' },
  styles: `
    .actions {
      padding: var(--vl-gap);
    }
  `,
})
export class ExampleStepPage {
  /**
   * Filled through componentProps when open creates the step.
   */
  readonly data = input<{ name: string }>();

  protected readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly navController = inject(NavController);
  protected readonly header = computed(() => ({
    title: `Étape ${this.data()?.name}`,
    hasToManagedCloseModalInsteadOfBack: true,
  }));

  /**
   * Each level adds a plus sign, so 'A' opens 'A+' and that opens 'A++', which makes the depth
   * readable in the title.
   */
  protected openNext(): void {
    this.open(`${this.data()?.name}+`);
  }

  /**
   * Closing is requested first; the other way round, the new step would be among the modals to
   * close.
   */
  protected closeAndOpenAnother(): void {
    this.multiModalBaseService.closeAllModals();
    this.open('autre');
  }

  /** The address stays as it is; the boolean cannot come from an address that somebody typed. */
  protected openPageAsStep(): void {
    void this.navController.navigateForward('/gallery/modal-steps/page', { queryParams: { asModal: true } });
  }

  /**
   * Same address as openPageAsStep but without asModal, which is the only difference between the
   * two.
   */
  protected changePage(): void {
    void this.navController.navigateForward('/gallery/modal-steps/page');
  }

  /**
   * The result is not awaited, so the answer a step passes to goBack is not used here.
   */
  private open(name: string): void {
    void this.multiModalBaseService.openModalStep({ component: ExampleStepPage, componentProps: { data: { name } } });
  }
}
