/*
 * Shows two thousand rows, drawn either by the app's list template or by plain Ionic items. Both
 * versions start without rows and use the same search: the header button fills the list, and
 * typing narrows it. One call updates the data of both versions, so the input only decides which
 * one is drawn.
 */
import { Component, booleanAttribute, input, signal } from '@angular/core';
import { IonItem, IonLabel, IonList, IonNote } from '@ionic/angular/standalone';
import { PageComponent } from '@ui/components/page-component';
import { SearchFieldComponent } from '@ui/components/search-field-component';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';

const HEADER = { title: '2 000 lignes', rightBtnText: 'Remplir' };
/**
 * Built once, when the module loads. Index 5 gives the text Dentiste 6, since 5 modulo 4 is 1, and
 * the amount 5.50.
 */
const ROWS = Array.from({ length: 2000 }, (_, index) => ({
  text: `${['Pharmacie du Parc', 'Dentiste', 'Lunettes', 'Kinésithérapie'][index % 4]} ${index + 1}`,
  description: `Il y a ${index + 1} jours, pour Léa`,
  amount: `${index}.50`,
  buttonActionData: {},
}));

/** A list as long as any member's, and the same list made of the UI kit's own rows: the benchmark compares them. */
@Component({
  selector: 'app-long-list-sample',
  imports: [IonItem, IonLabel, IonList, IonNote, ListRegularTemplateComponent, PageComponent, SearchFieldComponent],
  template: `
    @if (isPlainKit()) {
      <app-page isGrey [header]="header" (rightBtnClickedEvent)="search()">
        <app-search-field [placeholder]="'SHARED.RESEARCH'" (typed)="search($event)" />
        <ion-list>
          @for (row of rows(); track row) {
            <ion-item button>
              <ion-label>
                <h3>{{ row.text }}</h3>
                <p>{{ row.description }}</p>
              </ion-label>
              <ion-note slot="end">{{ row.amount }} €</ion-note>
            </ion-item>
          }
        </ion-list>
      </app-page>
    } @else {
      <app-list-regular-template
        [listRegularData]="list()"
        (navBarRightBtnClickedEvent)="search()"
        (inputEvent)="search($event)"
      />
    }
  `,
  host: { class: 'ion-page' },
})
export class LongListSampleComponent {
  /**
   * The transform lets a bare attribute count as true.
   */
  readonly isPlainKit = input(false, { transform: booleanAttribute });

  protected readonly header = HEADER;
  protected readonly rows = signal<typeof ROWS>([]);
  protected readonly list = signal<ListRegularData>({
    navBarDetailsData: HEADER,
    showSearchBarText: true,
    listRegularGroups: [{ dataAreLoading: true }],
  });

  protected search(text = ''): void {
    // Case is ignored. An empty text matches each row, so the header button brings back all 2000,
    // while dentiste leaves 500. The row objects are reused, so tracking by row can keep existing
    // elements.
    const rowsAmountData = ROWS.filter(row => row.text.toLowerCase().includes(text.toLowerCase()));
    this.rows.set(rowsAmountData);
    // A new object is needed, since a signal ignores an update that returns the same reference.
    this.list.update(list => ({ ...list, listRegularGroups: [{ rowsAmountData }] }));
  }
}
