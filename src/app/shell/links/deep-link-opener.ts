import { Injectable, Injector, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { ConstantsService } from '@core/config/constants-service';
import { Logger } from '@core/logging/logger';
import { GtmToolFunctionality } from '../analytics/gtm-tool-functionality';
import { AppService } from '../page/app-service';
import { DEEP_LINK_ROUTES, type DeepLinkRoute, NAMED_BY_LINK } from './deep-link-routes';
import { isOpenToLinks } from './has-screen';
import { splitDeepLink } from './split-deep-link';

/** What a link resolves to for the signed-in member. */
interface LinkTarget {
  /** What analytics records. */
  step?: GtmToolFunctionality;
  open(): unknown;
}

/** Finds what a link opens, and sets the state that the screen expects. */
@Injectable({ providedIn: 'root' })
export class DeepLinkOpener {
  private readonly appService = inject(AppService);
  private readonly constantsService = inject(ConstantsService);
  private readonly injector = inject(Injector);
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);

  async prepare(link: string): Promise<LinkTarget> {
    const segments = splitDeepLink(link, this.constantsService.configuration);
    const route = await this.findRoute(segments);
    if (!route) {
      return { step: GtmToolFunctionality.UPDATE_APP, open: () => this.appService.openUpdateYourAppModal() };
    }
    const { step, address, prepare, followUp } = route;
    const values = segments.map(decode);
    const isReady = !prepare || (await prepare(values, this.injector));
    if (!address || !isReady) {
      Logger.log(`DeepLinkOpener - prepare() - ${route.links[0]}: nothing to open`);
      return { step, open: () => undefined };
    }
    const open = async () => {
      await this.navController.navigateForward(address);
      await followUp?.(values, this.injector);
    };
    return { step, open };
  }

  /** Nothing for links that only a newer version of the app knows. */
  private async findRoute(segments: string[]): Promise<DeepLinkRoute | undefined> {
    const path = `${segments.join('/')}/`;
    const route = DEEP_LINK_ROUTES.find(({ links }) => links.some(link => path.startsWith(`${link}/`)));
    if (route?.address !== NAMED_BY_LINK) {
      return route;
    }
    const address = `/${segments.slice(1).join('/')}`;
    return (await isOpenToLinks(this.router, address)) ? { ...route, address } : undefined;
  }
}

/** Values are encoded again wherever they enter an address. */
function decode(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}
