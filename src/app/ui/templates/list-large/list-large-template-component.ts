/*
 * Shows groups of large rows, or a map, from one record, and reports what the member does through
 * outputs. Data flows one way: the page passes the record in, hears of a search or a tap, and
 * answers with a new record. The only state kept here is how many rows are drawn so far, held by
 * `longList`, which starts again at each search. Whether the rows can be tapped depends on the
 * page too, since it follows from a subscription and not from the data.
 */
import { Component, booleanAttribute, input, output } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { IonInfiniteScroll, IonSkeletonText } from '@ionic/angular/standalone';
import { Subject } from 'rxjs';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { CtContactUsComponent } from '../../components/ct-contact-us/ct-contact-us-component';
import { GoogleAutoCompletePlacesInputComponent } from '../../components/google-maps/google-auto-complete-places-input-component';
import { GoogleMapsComponent } from '../../components/google-maps/google-maps-component';
import type { GoogleMapsMarker } from '../../components/google-maps/google-maps-data';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { RowGroupComponent } from '../../components/row-group-component';
import { RowLargeComponent } from '../../components/row-large/row-large-component';
import type { RowLargeData } from '../../components/row-large/row-large-data';
import { SearchFieldComponent } from '../../components/search-field-component';
import { SwitchButtonsComponent } from '../../components/switch-buttons/switch-buttons-component';
import { TextPipe } from '../../components/text-pipe';
import { UnavailableLineComponent } from '../../components/unavailable-line-component';
import { LongList } from '../long-list';
import type { ListLargeData, ListLargeGroupItem } from './list-large-data';

/** Groups of large rows, or a map, with search fields and switch buttons. The page does the filtering. */
@Component({
  selector: 'app-list-large-template',
  imports: [
    ButtonComponent,
    CtContactUsComponent,
    GoogleAutoCompletePlacesInputComponent,
    GoogleMapsComponent,
    IonInfiniteScroll,
    IonSkeletonText,
    MessageComponent,
    PageComponent,
    PictoComponent,
    RowGroupComponent,
    RowLargeComponent,
    SearchFieldComponent,
    SwitchButtonsComponent,
    TextPipe,
    UnavailableLineComponent,
  ],
  templateUrl: './list-large-template-component.html',
  styleUrl: '../list.scss',
  styles: `
    ion-skeleton-text {
      --border-radius: var(--vl-radius-small);
      width: auto;
      height: 3.1875rem;
      margin: var(--vl-gap) var(--vl-gap) 0;
    }
    .at-start {
      text-align: start;
    }
  `,
  host: { class: 'ion-page' },
})
export class ListLargeTemplateComponent {
  readonly listLargeData = input<ListLargeData | null>();
  /** The rows are placeholders, and nothing can be searched yet. */
  readonly showSkeletonList = input(false, { transform: booleanAttribute });
  /** Whether the maps script is loaded: see `MapsScriptService`. */
  readonly mapIsLoaded = input(false, { transform: booleanAttribute });

  /** The searched text; nothing once the field is cleared. */
  readonly inputEvent = output<string | undefined>();
  /**
   * Only the type of the place is used, and types are gone at run time, so this class can load
   * before the maps script has defined `google`.
   */
  readonly placeFoundEvent = output<google.maps.places.PlaceResult>();
  readonly clickOnSwitchButtonEvent = output<ButtonActionData | undefined>();
  readonly clickMarkerEvent = output<GoogleMapsMarker>();
  /** The rows are buttons only when the page subscribes to this output. */
  protected readonly tappedRows = new Subject<RowLargeData>();
  /**
   * `outputFromObservable` subscribes to the subject only when someone subscribes to the output,
   * so `tappedRows.observed` tells whether the page listens. An output made with `output()` offers
   * no such property.
   */
  readonly rowClickedEvent = outputFromObservable(this.tappedRows);
  readonly rowPictoClickedEvent = output<RowLargeData>();
  /** The index of the tapped text in its row. */
  readonly mediumTextClickedEvent = output<{ row: RowLargeData; index: number }>();
  /**
   * Emits the whole group, so the page can recognise it even when several groups have the same
   * title.
   */
  readonly dividerClickedEvent = output<ListLargeGroupItem>();
  /**
   * The value is `undefined` when the group gives no action for its button; the tap is still
   * reported.
   */
  readonly bottomListButtonClickedEvent = output<ButtonActionData | undefined>();
  readonly noListLinkClickedEvent = output();
  readonly rightBtnClickedEvent = output();
  readonly collapsableBtnClickedEvent = output();
  readonly backButtonClickedEvent = output();

  /**
   * The function is called again at each question, so it follows the current record. It must
   * return one entry per group, also for a `null` group, which counts as zero rows: `drawnGroups`
   * finds an index in this array and cuts the page's own groups at it. Filtering out the empty
   * ones here would shift that index and cut the list too early.
   */
  protected readonly longList = new LongList(() =>
    (this.listLargeData()?.listLargeGroupItem ?? []).map(group => [group?.rowsLargeData]),
  );

  /**
   * Goes back to the first batch before the page hears of the text. Otherwise a member who had
   * scrolled through three more batches would have 60 extra rows drawn after each letter typed.
   */
  protected searchBarInput(text: string | undefined): void {
    this.longList.restart();
    this.inputEvent.emit(text);
  }
}
