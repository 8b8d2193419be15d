import { Injectable, inject } from '@angular/core';
import { ConstantsService } from '@core/config/constants-service';
import { environment } from '@core/config/environment';
import { Logger } from '@core/logging/logger';
import { toJson } from '@core/logging/to-json';

/** Loads the Google Maps script, for the screens that show a map or search for an address. */
@Injectable({ providedIn: 'root' })
export class MapsScriptService {
  private readonly constantsService = inject(ConstantsService);

  /** False when the service can't be reached: the screen then does without it. A later call tries again. */
  async load(): Promise<boolean> {
    try {
      const { importLibrary, setOptions } = await import('@googlemaps/js-api-loader');
      if (environment.mapsScriptUrl) {
        // When a maps script is already in the page, the loader uses it instead of downloading the real one.
        await import(/* @vite-ignore */ environment.mapsScriptUrl);
      }
      setOptions({ key: this.constantsService.configuration.MAPS_API_KEY, language: 'fr', region: 'BE' });
      await Promise.all([importLibrary('maps'), importLibrary('marker'), importLibrary('places')]);
      return true;
    } catch (failure) {
      Logger.warning('MapsScriptService - load() - err', toJson(failure));
      return false;
    }
  }
}
