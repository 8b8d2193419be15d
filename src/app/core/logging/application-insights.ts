import { NavigationEnd, type Router } from '@angular/router';
import { AngularPlugin } from '@microsoft/applicationinsights-angularplugin-js';
import { ApplicationInsights, type ITelemetryItem } from '@microsoft/applicationinsights-web';
import { startWith } from 'rxjs';

/**
 * This is the only file that imports Application Insights. The SDK is large, so `MonitoringService` loads this file
 * with `import()`.
 */
export function startApplicationInsights(
  connectionString: string,
  router: Router,
  prepareItem: (item: ITelemetryItem) => boolean,
): ApplicationInsights {
  const routerPlugin = new AngularPlugin();
  const sdk = new ApplicationInsights({
    config: {
      connectionString,
      enableCorsCorrelation: false,
      // The SDK's identifiers would outlive the sign-off. Without cookies it would keep them in the web storage.
      disableCookiesUsage: true,
      isStorageUseDisabled: true,
      // The plugin sends the page views; the SDK's own route tracking would send each a second time.
      extensions: [routerPlugin],
      extensionConfig: {
        [routerPlugin.identifier]: { router: new RouterFromNow(router) },
        // With an empty URL the SDK does not download settings from its vendor.
        AppInsightsCfgSyncPlugin: { cfgUrl: '' },
      },
      // These are the SDK's statistics about itself, which it would send every 15 minutes.
      featureOptIn: { SdkStats: { mode: 2 } },
    },
  });
  // This must happen before the SDK is loaded, because loading sends the first page view.
  sdk.addTelemetryInitializer(prepareItem);
  sdk.loadAppInsights();
  return sdk;
}

/**
 * The part of Angular's router that the plugin uses. The plugin reports the current page, then skips the first
 * navigation event, assuming that it led to this page. The SDK loads after that navigation, so the event is replayed
 * here.
 */
class RouterFromNow {
  readonly events;

  constructor(private readonly router: Router) {
    this.events = router.events.pipe(startWith(new NavigationEnd(0, router.url, router.url)));
  }

  get url(): string {
    return this.router.url;
  }
}
