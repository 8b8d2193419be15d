import { Injectable, inject } from '@angular/core';
import { ConstantsService } from '@core/config/constants-service';
import { environment } from '@core/config/environment';
import { Logger } from '@core/logging/logger';
import { toJson } from '@core/logging/to-json';

/** Brings the maps service into the page, for the screens that show a map or search for an address. */
@Injectable({ providedIn: 'root' })
export class MapsScriptService {
  private readonly constantsService = inject(ConstantsService);

  /** False when the service can't be reached: the screen then does without it. A later call tries again. */
  async load(): Promise<boolean> {
    try {
      const { importLibrary, setOptions } = await import('@googlemaps/js-api-loader');
      if (environment.mapsScriptUrl) {
        // The loader uses what it finds in the page in place of the script it knows.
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
