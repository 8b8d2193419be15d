import { Injectable, inject } from '@angular/core';
import { EFormsConfigurationService } from './eforms-configuration-service';
import { EFormsFormlyService } from './eforms-formly-service';
import { EFormsGlobalDataService } from './eforms-global-data-service';
import { expose } from './interpreter/guard';
import { requireText } from './script-values';

/** The function library as the scripts of a form reach it: `this.eFormsServiceFactory.qovFullService.f_trim(…)`. */
@Injectable({ providedIn: 'root' })
export class EFormsServiceFactory {
  constructor(
    private readonly _eFormConfigurationService: EFormsConfigurationService = inject(EFormsConfigurationService),
    private readonly _eFormsGlobalDataService: EFormsGlobalDataService = inject(EFormsGlobalDataService),
    private readonly _eFormsFormlyService: EFormsFormlyService = inject(EFormsFormlyService),
  ) {
    [this, ...Object.values(this)].forEach(service => expose(service));
  }

  get eFormsConfigurationService() {
    return this._eFormConfigurationService;
  }

  get eFormsGlobalDataService() {
    return this._eFormsGlobalDataService;
  }

  get eFormsFormlyService() {
    return this._eFormsFormlyService;
  }

  /** Looks by the name of the field, which for the configuration service differs from that of its getter. */
  getService(name: unknown): unknown {
    const text = requireText(name);
    const key = `_${text.charAt(0).toLowerCase()}${text.slice(1)}`;
    return Object.hasOwn(this, key) ? Reflect.get(this, key) : undefined;
  }
}
