/*
 * Renders contact cards, content sections and bottom bars side by side, each with a different mix
 * of inputs. The cards come from an array and a loop, while the sections and bars are written out
 * in the template with literal inputs. Nothing here reacts to events, so the component only feeds
 * data downwards.
 */
import { Component } from '@angular/core';
import { ContentSectionComponent } from '@ui/components/content-section-component';
import { CtContactUsComponent } from '@ui/components/ct-contact-us/ct-contact-us-component';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import { ScrollDownButtonComponent } from '@ui/components/scroll-down-button/scroll-down-button-component';

/**
 * Shared by the cards below and, through a field, by the sections in the template.
 */
const DOCTOR = './assets/icons/icon_doctor_accent.svg';

/** Cards, sections and the bar at the bottom of a page. */
@Component({
  selector: 'app-cards-samples',
  imports: [ContentSectionComponent, CtContactUsComponent, ScrollDownButtonComponent],
  template: `
    @for (card of cards; track card) {
      <app-ct-contact-us [ctContactUsData]="card" />
    }
    <app-content-section required label="Vos séances" [pictogram]="doctor" description="Voyez l'attestation.">
      <p class="C05AC">Le contenu est celui de la page.</p>
    </app-content-section>
    <app-content-section label="Une section plus petite" [level]="6" [description]="['Une ligne.', 'Une autre.']" />
    <app-content-section description="Sans titre." [pictogram]="doctor" />
    <app-content-section [pictogram]="doctor">
      <p class="C05AC">Sans titre ni description, le pictogramme se tient à côté du contenu.</p>
    </app-content-section>
    <app-scroll-down-button
      class="-price"
      [scrollDownButtonData]="{ text: 'Payer mes assurances 31/01/2026', button: '45.5 €', positionIsRelative: true }"
    />
    <app-scroll-down-button [scrollDownButtonData]="{ text: 'Acceptez pour continuer', button: 'Descendre' }" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding: var(--vl-gap) var(--vl-gap) 8rem;
    }
  `,
})
export class CardsSamplesComponent {
  /**
   * A template can read class members but not module constants, hence this field.
   */
  protected readonly doctor = DOCTOR;
  /**
   * The loop tracks cards by object identity, which works because the array is built once per
   * instance; rebuilding it on each read would recreate the DOM elements. The entries differ on
   * purpose in what they leave out: the first has no pictoStyle, the second no buttonType but
   * every longer text, and the third neither description nor backgroundColor. Keep those gaps when
   * editing, since they are what makes the three cards look at different combinations.
   */
  protected readonly cards: CtContactUsData[] = [
    {
      pictogram: DOCTOR,
      text: 'Le médecin conseil',
      description: 'Il suit votre dossier.',
      button: 'SHARED.CONTACT-VELORA',
      buttonType: 'C08C',
      backgroundColor: 'white',
    },
    {
      pictogram: './assets/icons/icon_warning_primary.svg',
      pictoStyle: 'C04B',
      text: 'Votre dossier est incomplet',
      description: 'Il manque la feuille de renseignements.',
      subtitle: 'Avant le 15 janvier',
      biggerDescription: 'Après cette date, vos indemnités prennent du retard.',
      button: 'Compléter',
      fullWidth: true,
      backgroundColor: 'white',
    },
    { pictogram: DOCTOR, pictoStyle: 'C04E', text: 'Sans fond', button: 'En savoir plus', buttonType: 'C08D' },
  ];
}
