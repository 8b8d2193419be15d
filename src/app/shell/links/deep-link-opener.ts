import { Injectable, Injector, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { ConstantsService } from '@core/config/constants-service';
import { CachingService } from '@core/gateway/caching-service';
import { Logger } from '@core/logging/logger';
import { GtmToolFunctionality } from '../analytics/gtm-tool-functionality';
import { AppService } from '../page/app-service';
import { PageSubjects } from '../page/page-subjects';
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
  private readonly cachingService = inject(CachingService);
  private readonly constantsService = inject(ConstantsService);
  private readonly injector = inject(Injector);
  private readonly navController = inject(NavController);
  private readonly pageSubjects = inject(PageSubjects);
  private readonly router = inject(Router);

  async prepare(link: string): Promise<LinkTarget> {
    const segments = splitDeepLink(link, this.constantsService.configuration);
    const route = findRoute(segments);
    const isAddressNamed = route?.address === NAMED_BY_LINK;
    const address = isAddressNamed ? await this.findNamedAddress(segments) : route?.address;
    if (!route || (isAddressNamed && !address)) {
      return { step: GtmToolFunctionality.UPDATE_APP, open: () => this.appService.openUpdateYourAppModal() };
    }
    const { step, prepare, followUp } = route;
    const values = segments.map(decode);
    const isReady = !prepare || (await prepare(values, this.injector));
    if (!address || !isReady) {
      Logger.log(`DeepLinkOpener - prepare() - ${route.links[0]}: nothing to open`);
      return { step, open: () => undefined };
    }
    // Home stays as it is: it is about nobody, and lies below all other pages.
    const navigate = () =>
      address === '/home' ? this.navController.navigateRoot(address) : this.navController.navigateForward(address);
    const open = async () => {
      await (isAddressNamed ? navigate() : this.announceNews(navigate));
      await followUp?.(values, this.injector);
    };
    return { step, open };
  }

  /** What the app has read before is out of date: in the cache, and on a living page of the same address. */
  private announceNews(navigate: () => Promise<unknown>): Promise<unknown> {
    this.cachingService.clearAllCachedUrls();
    return this.pageSubjects.replaceLivingPage(navigate);
  }

  private async findNamedAddress(segments: string[]): Promise<string | undefined> {
    const address = `/${segments.slice(1).join('/')}`;
    return (await isOpenToLinks(this.router, address)) ? address : undefined;
  }
}

/** Nothing for links that only a newer version of the app knows. */
function findRoute(segments: string[]): DeepLinkRoute | undefined {
  const path = `${segments.join('/')}/`;
  return DEEP_LINK_ROUTES.find(({ links }) => links.some(link => path.startsWith(`${link}/`)));
}

/** Values are encoded again wherever they enter an address. */
function decode(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}
