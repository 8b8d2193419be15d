import { Component, ElementRef, booleanAttribute, inject, input, output } from '@angular/core';
import {
  IonBackButton,
  IonButton,
  IonButtons,
  IonHeader,
  IonIcon,
  IonSkeletonText,
  IonSpinner,
  IonTitle,
  IonToolbar,
  NavController,
} from '@ionic/angular/standalone';
import { addIcons } from 'ionicons';
import { chevronBackOutline, closeOutline } from 'ionicons/icons';
import { MobileDataService } from '@core/device/mobile-data-service';
import { goToPageBelow } from '../../go-to-page-below';
import { MultiModalBaseService } from '../../modal/multi-modal-base-service';
import { TextPipe } from '../text-pipe';
import type { NavBarDetailsData } from './nav-bar-details-data';

/** The right buttons that take a member on. They stand out like the main button at the foot of other screens. */
const MAIN_ACTIONS = ['SHARED.NEXT', 'SHARED.SEND', 'SHARED.VALIDATE'];

/**
 * The header of nearly every screen and modal step.
 *
 * | left button | when                                    | a tap                                             |
 * | back        | usually                                 | goes back                                         |
 * | close       | `hasToManagedCloseModalInsteadOfBack`   | closes the modal (Android) or one step (elsewhere) |
 * | no action   | `showNoActionBackButton`                | only reports it                                   |
 */
@Component({
  selector: 'app-nav-bar-details',
  imports: [
    IonBackButton,
    IonButton,
    IonButtons,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    IonSpinner,
    IonTitle,
    IonToolbar,
    TextPipe,
  ],
  templateUrl: './nav-bar-details-component.html',
  styleUrl: './nav-bar-details-component.scss',
})
export class NavBarDetailsComponent {
  readonly navBarDetailsData = input<NavBarDetailsData | null>();
  readonly showSkeleton = input(false, { transform: booleanAttribute });
  readonly iOSwhite = input(false, { transform: booleanAttribute });

  readonly rightBtnClickedEvent = output();
  readonly collapsableBtnClickedEvent = output();
  readonly closePageEvent = output();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly navController = inject(NavController);
  protected readonly mainActions = MAIN_ACTIONS;
  protected readonly isAndroid = inject(MobileDataService).platformIsAndroid();

  constructor() {
    addIcons({ chevronBackOutline, closeOutline });
    this.element.addEventListener('click', event => this.keepBackInsideModal(event), { capture: true });
  }

  protected closeIcon(data: NavBarDetailsData): string {
    return this.isAndroid && !data.shouldUpperLeftButtonBeAnArrow ? 'close-outline' : 'chevron-back-outline';
  }

  protected closeModal(): void {
    if (!this.isInModal() && !this.multiModalBaseService.getModalContainer()) {
      void goToPageBelow(this.navController);
    } else if (this.isAndroid) {
      this.multiModalBaseService.closeAllModals();
    } else {
      this.multiModalBaseService.goBack();
    }
  }

  /** Ionic's back button would navigate the page under the modal. */
  private keepBackInsideModal(event: Event): void {
    if (this.isInModal() && (event.target as Element).closest('ion-back-button')) {
      event.stopPropagation();
      this.closePageEvent.emit();
      this.multiModalBaseService.goBack();
    }
  }

  /** Also true while the modal slides away, when a second tap may still reach its header. */
  private isInModal(): boolean {
    return !!this.element.closest('ion-modal');
  }
}
