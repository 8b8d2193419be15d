import { bootstrapApplication } from '@angular/platform-browser';
import { catchLinkTaps } from '@core/device/catch-link-taps';
import { silencePlainLog } from '@core/logging/silence-plain-log';
import { ignoreSecondTaps } from '@shell/page/ignore-second-taps';
import { moveFocusWithPages } from '@shell/page/move-focus-with-pages';
import { AppComponent } from '@shell/start/app-component';
import { appConfig } from '@shell/start/app-config';
import { showStartFailure } from '@shell/start/start-failure';

silencePlainLog();
// The first listener of all, so that nothing else sees the taps that it swallows.
ignoreSecondTaps(document);
catchLinkTaps(document);
moveFocusWithPages(document);

bootstrapApplication(AppComponent, appConfig).catch(failure => {
  console.error(failure);
  showStartFailure();
});
