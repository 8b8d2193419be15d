import { NgTemplateOutlet } from '@angular/common';
import { Component, afterNextRender, booleanAttribute, input, output, viewChild } from '@angular/core';
import { IonContent, IonFooter, IonSpinner } from '@ionic/angular/standalone';
import { NavBarDetailsComponent } from './nav-bar-details/nav-bar-details-component';
import type { NavBarDetailsData } from './nav-bar-details/nav-bar-details-data';

/**
 * The frame of every page template: header, scrolling body and footer. Its host has `display: contents`, so the
 * template that uses it must carry the class "ion-page".
 *
 * `<app-page [header]="data?.navBarDetailsData" [isWaiting]="!data"> body <div footer> buttons </div> </app-page>`
 *
 * | `isWaiting` | the spinner stands alone: there is nothing to show yet |
 * | `isLoading` | the spinner stands over the body |
 * | `isEmbedded` | the body is a block of the page around it, which scrolls |
 */
@Component({
  selector: 'app-page',
  imports: [IonContent, IonFooter, IonSpinner, NavBarDetailsComponent, NgTemplateOutlet],
  template: `
    @if (!hasNoHeader()) {
      <app-nav-bar-details
        [navBarDetailsData]="header()"
        [showSkeleton]="showHeaderSkeleton()"
        (rightBtnClickedEvent)="rightBtnClickedEvent.emit()"
        (collapsableBtnClickedEvent)="collapsableBtnClickedEvent.emit()"
        (closePageEvent)="closePageEvent.emit()"
      />
    }
    <ng-template #body><ng-content /></ng-template>
    @if (isEmbedded()) {
      <ng-container [ngTemplateOutlet]="body" />
    } @else {
      <ion-content [class.grey]="isGrey()" [class.leaves]="hasLeaves()">
        @if (isWaiting() || isLoading()) {
          <ion-spinner class="global" role="status" aria-label="Chargement" />
        }
        @if (!isWaiting()) {
          <ng-container [ngTemplateOutlet]="body" />
        }
      </ion-content>
    }
    @if (!isWaiting()) {
      <ion-footer [class.grey]="isGrey() || isFooterGrey()"><ng-content select="[footer]" /></ion-footer>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    /* With very large text a tall footer scrolls, keeping its last button visible, so that the body still has room. */
    ion-footer {
      display: flex;
      flex-direction: column-reverse;
      max-height: 60%;
      overflow-y: auto;
    }
    /* A text or a button that is missing from the page's record leaves an empty element, which is hidden. */
    ion-footer:not(:has([footer] > :is(:not(:empty), ion-progress-bar))) {
      display: none;
    }
  `,
})
export class PageComponent {
  readonly header = input<NavBarDetailsData | null>();
  readonly hasNoHeader = input(false, { transform: booleanAttribute });
  readonly showHeaderSkeleton = input(false, { transform: booleanAttribute });
  readonly isWaiting = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly isEmbedded = input(false, { transform: booleanAttribute });
  readonly isGrey = input(false, { transform: booleanAttribute });
  readonly isFooterGrey = input(false, { transform: booleanAttribute });
  readonly hasLeaves = input(false, { transform: booleanAttribute });

  readonly rightBtnClickedEvent = output();
  readonly collapsableBtnClickedEvent = output();
  readonly closePageEvent = output();

  private readonly content = viewChild(IonContent);

  constructor() {
    // The body must be focusable, so that a long text without any button can be scrolled with the keyboard.
    afterNextRender(async () => (await this.content()?.getScrollElement())?.setAttribute('tabindex', '0'));
  }

  scrollToTop(): void {
    void this.content()?.scrollToTop();
  }
}
