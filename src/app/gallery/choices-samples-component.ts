/*
 * Feeds fixed data to the choice, calendar, timeline and schedule components, and wires two small
 * flows between them. Picking a day in the calendar computes a new set of hours, which a signal
 * passes to the tiled radio. Buttons open either a sheet, whose answer is awaited and shown as
 * text, or a document preview, which is opened without waiting for a result. Dates are worked out
 * from today when the component is created, so the samples do not go stale.
 */
import { Component, inject, signal } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { addDays, addYears, formatISO } from 'date-fns';
import { DateUtils } from '@core/rules/date-utils';
import { ButtonComponent } from '@ui/components/button-component';
import { CalendarComponent } from '@ui/components/calendar/calendar-component';
import type { CalendarData } from '@ui/components/calendar/calendar-data';
import { CollapsableRadioComponent } from '@ui/components/collapsable-radio/collapsable-radio-component';
import type { CollapsableRadioData } from '@ui/components/collapsable-radio/collapsable-radio-data';
import { InformationComponent } from '@ui/components/information/information-component';
import { PreviewDocumentComponent } from '@ui/components/preview-document/preview-document-component';
import type { PreviewDocumentData } from '@ui/components/preview-document/preview-document-data';
import { RadioComponent } from '@ui/components/radio/radio-component';
import type { RadioData } from '@ui/components/radio/radio-data';
import { ScheduleComponent } from '@ui/components/schedule/schedule-component';
import { SelectLengthPeriodComponent } from '@ui/components/select-length-period/select-length-period-component';
import type { SelectLengthPeriodData } from '@ui/components/select-length-period/select-length-period-data';
import { TimelineComponent } from '@ui/components/timeline/timeline-component';
import type { TimelineData } from '@ui/components/timeline/timeline-data';
import { isRecordWith } from '@ui/modal/is-record-with';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { FiltersSampleComponent } from './filters-sample-component';

/**
 * Sheet options as Ionic knows them: fractions of the full height. The initial breakpoint has to
 * be one of the listed ones, so change 0.7 in both places; the 0 lets the sheet be dragged closed.
 */
const SHEET = { breakpoints: [0, 0.5, 0.6, 0.7, 0.8, 0.9, 1], initialBreakpoint: 0.7 };

/** What members choose with, and what explains a place or a procedure. */
@Component({
  selector: 'app-choices-samples',
  imports: [
    ButtonComponent,
    CalendarComponent,
    FiltersSampleComponent,
    InformationComponent,
    RadioComponent,
    ScheduleComponent,
    SelectLengthPeriodComponent,
    TimelineComponent,
  ],
  template: `
    <app-radio [radioData]="reason" />
    <app-radio [radioData]="loading" />
    <app-calendar [data]="calendar" (calendarComponentEventEmitter)="hours.set(hoursOf($event))" />
    <app-radio isTiled [radioData]="hours()" />
    <app-select-length-period [selectLengthPeriodData]="period" />

    <section>
      @for (step of steps; track step) {
        <app-timeline [data]="step" />
      }
    </section>
    <section><app-information [informationComponentData]="closure" /></section>
    <section><app-schedule [schedule]="schedule" /></section>

    <section><app-filters-sample /></section>
    <section class="steps">
      <p class="C05AC" role="status">{{ answer() }}</p>
      <app-button look="C08B" text="Choisir dans une feuille" (tapped)="openRadio()" />
      <app-button look="C08B" text="Voir une image" (tapped)="preview({ imageData: './assets/logos/leaves.svg' })" />
      <app-button look="C08B" text="Voir un PDF" (tapped)="preview({ pdfSafeReourceURL: pdf })" />
    </section>
  `,
  styles: `
    section {
      margin: 1.5rem var(--vl-gap) 0;
    }
    .steps {
      display: grid;
      gap: 0.5rem;
    }
  `,
})
export class ChoicesSamplesComponent {
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  protected readonly reason: RadioData<string> = {
    title: 'Motif du voyage',
    description: 'Une seule réponse',
    selectItemsData: [
      { value: 'holidays', text: 'Vacances', picto: './assets/icons/icon_earth_accent.svg', isChecked: true },
      {
        value: 'work',
        text: 'Travail <b>à l’étranger</b>, aussi pour un employeur établi en Belgique',
        picto: './assets/icons/icon_computer_accent.svg',
      },
    ],
  };
  /**
   * The items carry distinct values but no text, as there is nothing to read yet while isLoading
   * is set.
   */
  protected readonly loading: RadioData<string> = {
    title: 'En chargement',
    isLoading: true,
    selectItemsData: [{ value: 'skeleton 0' }, { value: 'skeleton 1' }],
  };
  /**
   * The offsets are days after today and leave gaps on purpose: 4, 7 and 11 to 14 are missing.
   * Created on 1 June, the list holds 2, 3, 4, 6, 7, 9, 10, 11, 16 and 17 June.
   */
  protected readonly calendar: CalendarData = {
    title: 'RENDEZVOUS.DAYS-AVAILABLE',
    daysAvailable: [1, 2, 3, 5, 6, 8, 9, 10, 15, 16].map(days =>
      addDays(DateUtils.getNewDateWithoutHoursAndMinutes(), days),
    ),
  };
  /**
   * Stays an empty record until the calendar emits a day; after that each emission replaces the
   * whole value, so an earlier choice of hour is not carried over.
   */
  protected readonly hours = signal<RadioData<string>>({});
  /**
   * Two separate calls give the start and the end their own range objects with the same limits.
   */
  protected readonly period: SelectLengthPeriodData = {
    title: 'Durée du séjour',
    startDate: nextYear(),
    endDate: nextYear(),
  };
  /**
   * The order matters: pictoStyle runs from 'start' through 'between' to 'end', matching the
   * position of each step in the loop.
   */
  protected readonly steps: TimelineData[] = [
    {
      pictogram: './assets/icons/icon_document_accent.svg',
      pictoStyle: 'start',
      backgroundColor: 'light-accent',
      title: 'Complétez le document',
      text: 'Votre médecin remplit la partie qui lui est réservée.',
      link: 'Voir un exemple',
    },
    {
      pictogram: './assets/icons/icon_enveloppe_accent.svg',
      pictoStyle: 'between',
      backgroundColor: 'light-accent',
      title: 'Envoyez-le',
      description: 'Dans les 48 heures',
      buttonContent: 'Envoyer le document',
      buttonStyle: 'alternative',
    },
    {
      pictogram: './assets/icons/icon_check_accent.svg',
      pictoStyle: 'end',
      backgroundColor: 'light-accent',
      title: 'Recevez vos indemnités',
      text: 'En moyenne après huit jours.',
    },
  ];
  protected readonly closure = {
    text: 'Congé annuel',
    description: 'Du lundi 20 juillet à 08:00 au vendredi 31 juillet à 17:00',
  };
  /**
   * Covers three shapes of a day: two time slots, a morning only with no endTime, and a closed day
   * whose text key sits in startTime.
   */
  protected readonly schedule = {
    days: [
      { id: 1, name: 'SHARED.DAYS.1', startTime: '08h30 - 12h00', endTime: '13h00 - 16h30' },
      { id: 2, name: 'SHARED.DAYS.2', startTime: '08h30 - 12h00' },
      { id: 3, name: 'SHARED.DAYS.3', startTime: 'AGENCY-INFORMATION.CLOSED' },
    ],
  };
  /**
   * Angular rejects a plain string where a resource URL is bound, so the blob URL is wrapped
   * first. The bypass covers only bytes that emptyPdf returns as a constant; do not reuse it for a
   * URL that comes from input.
   */
  protected readonly pdf = inject(DomSanitizer).bypassSecurityTrustResourceUrl(
    URL.createObjectURL(new Blob([emptyPdf()], { type: 'application/pdf' })),
  );
  protected readonly answer = signal('');

  /**
   * The same object is handed over at each opening of the sheet, so whatever is written into it
   * would still be there the next time.
   */
  private readonly requests: CollapsableRadioData<string> = {
    radioData: {
      title: 'Filtrer par type de demande',
      selectItemsData: [
        { value: 'all', text: 'Toutes les demandes', isChecked: true },
        { value: 'online', text: 'Demandes en ligne' },
      ],
    },
    contentButton: 'Appliquer le filtre',
  };

  /**
   * Builds the radio data for one day and always returns at least one item, so the radio has
   * something to show on days without hours.
   */
  protected hoursOf(day: Date): RadioData<string> {
    // getDay gives 0 for Sunday and 6 for Saturday, and both leave 0 after % 6, which is falsy.
    // Wednesday is 3, stays 3 and gets the six hours.
    const hours = day.getDay() % 6 ? ['09:00', '09:30', '10:15', '11:00', '13:30', '14:00'] : [];
    // The fallback item has a text but no value, so it cannot be mistaken for an hour.
    return {
      title: 'Heures disponibles',
      selectItemsData: hours.length
        ? hours.map(hour => ({ value: hour, text: hour }))
        : [{ text: 'Aucune heure de disponible' }],
    };
  }

  /**
   * Waits for the sheet to answer. The second argument is a guard that describes an answer as a
   * record with selectItemsData, which is also what gives the result its type.
   */
  protected async openRadio(): Promise<void> {
    const answer = await this.multiModalBaseService.openStepAndWait(
      { component: CollapsableRadioComponent, componentProps: { collapsableRadioData: this.requests }, ...SHEET },
      isRecordWith<RadioData<string>>('selectItemsData'),
    );
    // The fallback text appears when there is no answer, when no item is checked, and when the
    // checked item has no text.
    this.answer.set(answer?.selectItemsData?.find(item => item.isChecked)?.text ?? 'Pas de réponse');
  }

  /**
   * The caller's fields are spread last and so win over the defaults. The buttons pass only an
   * image path or the PDF URL, which leaves the title and document name as set here.
   */
  protected preview(document: PreviewDocumentData): void {
    const previewDocument: PreviewDocumentData = {
      navBarDetailsData: { title: 'Aperçu du document', hasToManagedCloseModalInsteadOfBack: true },
      documentName: 'attestation-de-soins.pdf',
      ...document,
    };
    void this.multiModalBaseService.openModalStep({
      component: PreviewDocumentComponent,
      componentProps: { previewDocument },
    });
  }
}

/**
 * Gives a range from today to the same date one year on, as ISO strings: 10 March 2025 leads to 10
 * March 2026. From 29 February, addYears falls back to 28 February.
 */
function nextYear(): { minString: string; maxString: string } {
  const today = DateUtils.getNewDateWithoutHoursAndMinutes();
  return { minString: formatISO(today), maxString: formatISO(addYears(today, 1)) };
}

/**
 * Object 1, the catalog, points to the page tree in object 2, which holds object 3 as its single
 * page. That page measures 300 by 400 points and has no content stream, so it is blank. The object
 * numbers refer to each other and must change together.
 */
function emptyPdf(): string {
  return `%PDF-1.1
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 400]>>endobj
trailer<</Root 1 0 R>>`;
}
