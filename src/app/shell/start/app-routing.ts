import { Injectable, inject } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  Router,
  type RouterStateSnapshot,
  RoutesRecognized,
} from '@angular/router';
import { Logger } from '@core/logging/logger';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { AppService } from '../page/app-service';

/**
 * Follows the router for the whole run.
 *
 * | routes recognised        | remembered: what follows may be a refusal                                   |
 * | refused by `asModalGuard` | the deepest screen of these routes opens as a modal step, and the page stays |
 * | completed                | the new address is recorded, and every modal closes but the card of a       |
 * |                          | refused sign-in                                                             |
 */
@Injectable({ providedIn: 'root' })
export class AppRouting {
  private readonly router = inject(Router);
  private readonly appService = inject(AppService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private recognised?: RouterStateSnapshot;
  /** The address whose screen is on its way as a step. A second tap on the same button asks for it again. */
  private opening?: string;

  listen(): void {
    this.router.events.subscribe(event => {
      if (event instanceof RoutesRecognized) {
        this.recognised = event.state;
      } else if (event instanceof NavigationCancel && wasAskedAsModal(event) && this.recognised) {
        void this.openAsModal(event.url, deepest(this.recognised.root));
      } else if (event instanceof NavigationEnd) {
        this.appService.setAddress(event.url.replace('/', ''));
        if (!this.appService.isSignInRefusalExplained()) {
          this.multiModalBaseService.closeWithPage(event);
        }
      }
    });
  }

  private async openAsModal(address: string, route: ActivatedRouteSnapshot): Promise<void> {
    if (address === this.opening) {
      return;
    }
    this.opening = address;
    try {
      // A refused route has not loaded its screen yet.
      const component = route.component ?? (await this.multiModalBaseService.unlessPageChanges(loadScreen(route)));
      if (component) {
        const data = { ...route.data, ...route.params, ...route.queryParams };
        await this.multiModalBaseService.openModalStep({ component, componentProps: { data } });
      }
    } catch (failure) {
      Logger.failure('AppRouting - openAsModal() - err', failure);
    } finally {
      this.opening = undefined;
    }
  }
}

/** A navigation that the next one has overtaken is cancelled too, and opens nothing. */
function wasAskedAsModal({ code, url }: NavigationCancel): boolean {
  return code === NavigationCancellationCode.GuardRejected && url.includes('asModal=true');
}

function deepest(route: ActivatedRouteSnapshot): ActivatedRouteSnapshot {
  return route.firstChild ? deepest(route.firstChild) : route;
}

async function loadScreen(route: ActivatedRouteSnapshot): Promise<ActivatedRouteSnapshot['component']> {
  const loaded = (await route.routeConfig?.loadComponent?.()) as
    ActivatedRouteSnapshot['component'] | { default: ActivatedRouteSnapshot['component'] } | undefined;
  return loaded && 'default' in loaded ? loaded.default : (loaded ?? null);
}
