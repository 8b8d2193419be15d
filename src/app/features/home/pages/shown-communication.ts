import { inject } from '@angular/core';
import { defaultIfEmpty, map } from 'rxjs';
import type { NewCommunicationContent, UrgentCommunicationContent } from '@core/model/home-tile/communication';
import type { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import type { LifeEvent } from '@core/model/home-tile/life-event';
import { Channel } from '@core/model/sign-in/channel';
import { CurrentUserService } from '@core/store/current-user-service';
import { CommunicationTemplateService } from '@shell/warnings/communication-template-service';
import type { BasePage } from '@shell/page/base-page';
import type {
  CommunicationTemplateButton,
  CommunicationTemplateData,
} from '@ui/templates/communication/communication-template-data';
import { DynamicHomeCardService } from '../data/dynamic-home-card-service';

type Communication = UrgentCommunicationContent & Partial<NewCommunicationContent>;

/** What tells the two pages apart. */
interface CommunicationKind {
  title: string;
  pictogram: string;
  subject: HomeTileSubject;
  /** The communication whose card was tapped last. */
  getKept: (currentUserService: CurrentUserService) => Communication | null;
  getFrom: (tile: LifeEvent) => Communication | null;
}

/**
 * The communication whose card was tapped last. A member who arrives by a notification may not have tapped a
 * card, so the communication is then looked up in the home tiles.
 */
export class ShownCommunication {
  private readonly communicationTemplateService = inject(CommunicationTemplateService);
  private readonly dynamicHomeCardService = inject(DynamicHomeCardService);

  readonly communicationData: CommunicationTemplateData;

  constructor(
    private readonly page: BasePage,
    private readonly kind: CommunicationKind,
  ) {
    this.communicationData = {
      navBarDetailsData: { defaultBackUrl: '/home', title: kind.title },
      pictogram: kind.pictogram,
      pages: [],
      primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
    };
    const kept = kind.getKept(inject(CurrentUserService));
    if (kept) {
      this.show(kept);
    } else {
      this.findInHomeTiles();
    }
  }

  buttonTapped(button: CommunicationTemplateButton): void {
    void this.communicationTemplateService.action(button);
  }

  understood(): void {
    void this.page.closeScreen();
  }

  private show({ titlePage, pages }: Communication): void {
    const { navBarDetailsData } = this.communicationData;
    this.communicationData.navBarDetailsData = { ...navBarDetailsData, title: titlePage || this.kind.title };
    this.communicationData.pages = pages.map(({ title, message, actions }) => ({
      title,
      text: message,
      buttons: actions.map(action => ({
        contentText: action.title,
        action: action.callToAction,
        target: action.target,
      })),
    }));
  }

  private findInHomeTiles(): void {
    this.dynamicHomeCardService.forgetAnswers();
    const communication = this.dynamicHomeCardService.getUserHomeTiles(Channel.MOBILE).pipe(
      map(cards => cards.map(({ lifeEvent }) => lifeEvent && this.readFrom(lifeEvent)).find(Boolean)),
      defaultIfEmpty(undefined),
    );
    this.page.load(communication, {
      label: 'ShownCommunication - findInHomeTiles() - err',
      next: found => (found ? this.show(found) : this.giveUp()),
      error: failure => this.page.showFailure(failure).then(() => this.giveUp()),
    });
  }

  /** The page under a step is the right one for the member, but would not explain why the step has gone. */
  private async giveUp(): Promise<void> {
    if (this.page.isModalStep) {
      this.communicationData.pages = [{ title: 'SHARED.NO-REACHABLE-INFORMATION' }];
    } else {
      await this.page.navigateRoot('/home');
    }
  }

  /** Nothing for a tile about something else, and for a communication that has nothing to read. */
  private readFrom(tile: LifeEvent): Communication | null {
    const communication = tile.subjectKey === this.kind.subject ? this.kind.getFrom(tile) : null;
    return communication?.pages.length ? communication : null;
  }
}
