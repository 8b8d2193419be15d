/*
 * Shows groups of regular rows and amounts from one record, and turns taps and searches into
 * outputs. A tapped row can reach the page in up to three ways: by its identifier, by its action
 * and as the whole row. The number of rows drawn is the state kept here, in `longList`; a search
 * or `showFromTop` sets it back. Loading exists at two levels that don't affect each other here:
 * the `isLoading` input holds back the header's button, while `dataAreLoading` belongs to a group
 * or a row.
 */
import { Component, booleanAttribute, input, output, viewChild } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { IonInfiniteScroll } from '@ionic/angular/standalone';
import { Subject } from 'rxjs';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { RowAmountComponent } from '../../components/row-amount/row-amount-component';
import type { RowAmountData } from '../../components/row-amount/row-amount-data';
import { RowAmountSkelletonComponent } from '../../components/row-amount/row-amount-skelleton-component';
import { RowGroupComponent } from '../../components/row-group-component';
import { RowRegularComponent } from '../../components/row-regular/row-regular-component';
import type { RowRegularData } from '../../components/row-regular/row-regular-data';
import { SearchFieldComponent } from '../../components/search-field-component';
import { SwitchButtonsComponent } from '../../components/switch-buttons/switch-buttons-component';
import { TextPipe } from '../../components/text-pipe';
import { UnavailableLineComponent } from '../../components/unavailable-line-component';
import { LongList } from '../long-list';
import type { ListRegularData, ListRegularGroup } from './list-regular-data';

/**
 * One shared object for all placeholders, so nothing may write to it.
 */
const LOADING_ROW: RowRegularData = { dataAreLoading: true };

/** Groups of rows, with a search field and switch buttons. The page does the filtering. */
@Component({
  selector: 'app-list-regular-template',
  imports: [
    ButtonComponent,
    IonInfiniteScroll,
    MessageComponent,
    PageComponent,
    PictoComponent,
    RowAmountComponent,
    RowAmountSkelletonComponent,
    RowGroupComponent,
    RowRegularComponent,
    SearchFieldComponent,
    SwitchButtonsComponent,
    TextPipe,
    UnavailableLineComponent,
  ],
  templateUrl: './list-regular-template-component.html',
  styleUrl: '../list.scss',
  host: { class: 'ion-page' },
})
export class ListRegularTemplateComponent {
  readonly listRegularData = input<ListRegularData | null>();
  readonly isLoading = input(false, { transform: booleanAttribute });

  readonly rowClickedEvent = output<string | number>();
  readonly rowClickedEventButtonAction = output<ButtonActionData>();
  /**
   * A subject and not a plain output, because `isTappable` has to ask whether anyone listens.
   */
  private readonly tappedRows = new Subject<RowRegularData>();
  readonly rowClickedReturnAllEvent = outputFromObservable(this.tappedRows);
  readonly amountClickEvent = output<ButtonActionData | undefined>();
  readonly navBarRightBtnClickedEvent = output();
  /** The searched text; nothing once the field is cleared. */
  readonly inputEvent = output<string | undefined>();
  readonly clickOnSwitchButtonEvent = output<ButtonActionData | undefined>();
  readonly emptyListDescriptionBisEvent = output();
  readonly primaryBottomButtonClickedEvent = output();
  readonly secondaryBottomButtonClickedEvent = output();
  readonly tertiaryBottomButtonClickedEvent = output();

  /**
   * Reading a required view child before the view exists throws, so `showFromTop` may only be
   * called once the page has been drawn.
   */
  private readonly page = viewChild.required(PageComponent);
  /**
   * Regular rows come before amounts, in the order they are shown, since the batch is used up in
   * that order. Text entries among the amounts count too although they have no row, so a batch may
   * draw fewer rows than its size.
   */
  protected readonly longList = new LongList(() =>
    (this.listRegularData()?.listRegularGroups ?? []).map(group => [group?.rowsRegularData, group?.rowsAmountData]),
  );

  /** For a page that replaces its rows: a member who had scrolled down would otherwise miss the first ones. */
  showFromTop(): void {
    // The limit has to be reset as well as the scroll position; with scrolling alone, the new rows
    // would be drawn up to the old, larger limit.
    this.longList.restart();
    this.page().scrollToTop();
  }

  /** A row is a button only when a tap on it emits something that the page can use. */
  protected isTappable(row: RowRegularData): boolean {
    // A row with `rowId` 0 or an empty text and no action is a button only if the page subscribes
    // to `rowClickedReturnAllEvent`. The identifier is tested in the same way as in `rowClicked`,
    // and the two must stay alike, or a button could do nothing.
    return !!(row.rowId || row.buttonAction) || this.tappedRows.observed;
  }

  /**
   * The outputs are not alternatives: a row with an identifier and an action emits both and then
   * itself. A page that subscribes to several hears of one tap several times.
   */
  protected rowClicked(row: RowRegularData): void {
    if (row.rowId) {
      this.rowClickedEvent.emit(row.rowId);
    }
    if (row.buttonAction) {
      this.rowClickedEventButtonAction.emit(row.buttonAction);
    }
    // Sent without a condition, so rows with neither identifier nor action are reported too.
    // Without a subscriber the subject simply drops the row.
    this.tappedRows.next(row);
  }

  protected amountClick(row: RowAmountData): void {
    this.amountClickEvent.emit(row.buttonActionData);
  }

  /**
   * The limit is set back first, so the rows that the page filters in answer are drawn from the
   * first batch.
   */
  protected searchBarInput(text: string | undefined): void {
    this.longList.restart();
    this.inputEvent.emit(text);
  }

  protected navBarRightBtnClicked(): void {
    if (!this.isLoading()) {
      this.navBarRightBtnClickedEvent.emit();
    }
  }

  /** One placeholder for each regular row, or five when the group has no rows yet. */
  protected placeholders({ rowsRegularData = [], rowsAmountData = [] }: ListRegularGroup): RowRegularData[] {
    // The defaults replace only missing lists. Amounts count here, so a group with only amounts is
    // known and gets zero regular placeholders, not five.
    const isUnknown = rowsRegularData.length + rowsAmountData.length === 0;
    // `fill` puts the same object in every place, so the entries can only be told apart by their
    // index.
    return Array<RowRegularData>(isUnknown ? 5 : rowsRegularData.length).fill(LOADING_ROW);
  }

  /**
   * A type guard, so that code behind this check can use the entry as a row and pass it to
   * `amountClick`.
   */
  protected isAmount(entry: RowAmountData | string): entry is RowAmountData {
    return typeof entry !== 'string';
  }
}
