import { Injectable, inject } from '@angular/core';
import { ConfigModuleService } from './config-module-service';
import type { KeloCoreModuleConfig } from './kelo-core-module-config';

/**
 * Gives access to the configuration. Read it at the moment of use, never in a constructor: some services are created
 * before the file has been loaded.
 */
@Injectable({ providedIn: 'root' })
export class ConstantsService {
  private readonly configModuleService = inject(ConfigModuleService);

  get configuration(): KeloCoreModuleConfig {
    const configuration = this.configModuleService.getConfig();
    if (!configuration) {
      throw new Error('ConstantsService - configuration - read before it was loaded');
    }
    return configuration;
  }
}
