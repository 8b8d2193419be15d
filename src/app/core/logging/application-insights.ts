import { NavigationEnd, type Router } from '@angular/router';
import { AngularPlugin } from '@microsoft/applicationinsights-angularplugin-js';
import { ApplicationInsights, type ITelemetryItem } from '@microsoft/applicationinsights-web';
import { startWith } from 'rxjs';

/** The only file that names the monitoring SDK. It is large, so `MonitoringService` loads this file with `import()`. */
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
      // The plugin sends the page views; the SDK's own route tracking would send each a second time.
      extensions: [routerPlugin],
      extensionConfig: {
        [routerPlugin.identifier]: { router: new RouterFromNow(router) },
        // Without an address the SDK doesn't ask its maker for settings.
        AppInsightsCfgSyncPlugin: { cfgUrl: '' },
      },
      // Counts of its own items, sent every quarter of an hour.
      featureOptIn: { SdkStats: { mode: 2 } },
    },
  });
  // Before loading, which sends the first page view.
  sdk.addTelemetryInitializer(prepareItem);
  sdk.loadAppInsights();
  return sdk;
}

/**
 * What the plugin needs of the router. It reports the page that it finds, and leaves out the first navigation that it
 * hears of as the one that led there. The SDK is loaded later than that, so this navigation is told again.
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
