import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, switchMap, timeout } from 'rxjs';
import { ConfigModuleService } from '@core/config/config-module-service';
import { environment } from '@core/config/environment';

/** Both files are bundled with the app, so a longer wait means that they will not come. */
const LONGEST_WAIT_MS = 15_000;

/** The configuration is loaded first, because the request for the texts passes the interceptors, which need it. */
export function loadConfigurationAndTexts(): Observable<unknown> {
  const translateService = inject(TranslateService);
  return inject(ConfigModuleService)
    .init(environment.runtimeConfig)
    .pipe(
      switchMap(() => translateService.use('fr')),
      timeout(LONGEST_WAIT_MS),
    );
}
