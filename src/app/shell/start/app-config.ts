import { registerLocaleData } from '@angular/common';
import localeFrBe from '@angular/common/locales/fr-BE';
import {
  type ApplicationConfig,
  ErrorHandler,
  LOCALE_ID,
  provideAppInitializer,
  provideZoneChangeDetection,
} from '@angular/core';
import { RouteReuseStrategy, provideRouter, withPreloading } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { provideTranslateHttpLoader } from '@ngx-translate/http-loader';
import { chevronBackOutline } from 'ionicons/icons';
import { provideGateway } from '@core/gateway/provide-gateway';
import { ErrorHandlerService } from '@core/logging/error-handler-service';
import { ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE } from '@core/store/access-persistant-memory-shared-service';
import { StorageService } from '@core/store/storage-service';
import { appRoutes } from './app-routes';
import { loadConfigurationAndTexts } from './load-configuration-and-texts';
import { PreloadAfterFirstScreen } from './preload-after-first-screen';

registerLocaleData(localeFrBe);

export const appConfig: ApplicationConfig = {
  providers: [
    // No screen is created before both are there.
    provideAppInitializer(loadConfigurationAndTexts),
    // Pages change their records in place, which needs zone.js change detection. Angular no longer turns it on by default.
    provideZoneChangeDetection(),
    { provide: ErrorHandler, useExisting: ErrorHandlerService },
    { provide: LOCALE_ID, useValue: 'fr-BE' },
    { provide: ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE, useExisting: StorageService },
    provideGateway(),
    provideTranslateService({
      loader: provideTranslateHttpLoader({ prefix: './assets/translation/', suffix: '.json' }),
    }),
    // `useSetInputAPI`: without it the inputs of modal steps overwrite the signals, and the screen crashes.
    provideIonicAngular({
      useSetInputAPI: true,
      swipeBackEnabled: true,
      backButtonIcon: chevronBackOutline,
      // Ionic animates pages in JavaScript, which the CSS rule for reduced motion cannot stop.
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideRouter(appRoutes, withPreloading(PreloadAfterFirstScreen)),
  ],
};
