/*
 * Gathers the services of the function library in one object, through which the scripts of a form
 * reach them. The constructor receives the services, keeps each in a field whose name starts with
 * an underscore, and passes them and the factory itself to expose. After that a script gets a
 * service either through a getter or by name through getService, which searches the fields and not
 * the getters. A new service therefore needs both a constructor parameter and a getter to be found
 * both ways.
 */
import { Injectable, type Provider, inject } from '@angular/core';
import { EFormsConfigurationService } from './eforms-configuration-service';
import { EFormsFormlyService } from './eforms-formly-service';
import { EFormsGlobalDataService } from './eforms-global-data-service';
import { expose } from './interpreter/guard';
import { requireText } from './script-values';
import { QovAffService } from './services/qov-aff-service';
import { QovArrayService } from './services/qov-array-service';
import { QovBankService } from './services/qov-bank-service';
import { QovCitService } from './services/qov-cit-service';
import { QovConvertService } from './services/qov-convert-service';
import { QovCsssService } from './services/qov-csss-service';
import { QovDtService } from './services/qov-dt-service';
import { QovFullService } from './services/qov-full-service';
import { QovMutationService } from './services/qov-mutation-service';
import { QovOaService } from './services/qov-oa-service';
import { QovPaysService } from './services/qov-pays-service';
import { QovServiceService } from './services/qov-service-service';
import { QovSignService } from './services/qov-sign-service';
import { QovTelecomService } from './services/qov-telecom-service';
import { QovTextService } from './services/qov-text-service';
import { QovTypeService } from './services/qov-type-service';

/** The function library as the scripts of a form reach it: `this.eFormsServiceFactory.qovFullService.f_trim(…)`. */
@Injectable({ providedIn: 'root' })
export class EFormsServiceFactory {
  /**
   * Each inject() runs only if its argument is left out, so a caller that passes all the services
   * needs no injection context.
   */
  constructor(
    private readonly _eFormConfigurationService: EFormsConfigurationService = inject(EFormsConfigurationService),
    private readonly _eFormsGlobalDataService: EFormsGlobalDataService = inject(EFormsGlobalDataService),
    private readonly _eFormsFormlyService: EFormsFormlyService = inject(EFormsFormlyService),
    private readonly _qovAffService: QovAffService = inject(QovAffService),
    private readonly _qovArrayService: QovArrayService = inject(QovArrayService),
    private readonly _qovBankService: QovBankService = inject(QovBankService),
    private readonly _qovConvertService: QovConvertService = inject(QovConvertService),
    private readonly _qovCsssService: QovCsssService = inject(QovCsssService),
    private readonly _qovDtService: QovDtService = inject(QovDtService),
    private readonly _qovMutationService: QovMutationService = inject(QovMutationService),
    private readonly _qovOaService: QovOaService = inject(QovOaService),
    private readonly _qovPaysService: QovPaysService = inject(QovPaysService),
    private readonly _qovServiceService: QovServiceService = inject(QovServiceService),
    private readonly _qovSignService: QovSignService = inject(QovSignService),
    private readonly _qovTelecomService: QovTelecomService = inject(QovTelecomService),
    private readonly _qovTextService: QovTextService = inject(QovTextService),
    private readonly _qovTypeService: QovTypeService = inject(QovTypeService),
    private readonly _qovFullService: QovFullService = inject(QovFullService),
  ) {
    // Parameter properties are assigned before this body runs, so Object.values finds all 18
    // services; the getters live on the prototype and are not among them. Any other enumerable
    // field set before this line would be exposed too.
    [this, ...Object.values(this)].forEach(service => expose(service));
  }

  /**
   * The field lacks the "s" of the getter: getService('eFormConfigurationService') finds the
   * service, while getService('eFormsConfigurationService') gives undefined.
   */
  get eFormsConfigurationService() {
    return this._eFormConfigurationService;
  }

  /**
   * Must be the instance that the configuration service fills, or scripts would read tables other
   * than those of the loaded form. Providing both in FUNCTION_LIBRARY ensures this for a page.
   */
  get eFormsGlobalDataService() {
    return this._eFormsGlobalDataService;
  }

  get eFormsFormlyService() {
    return this._eFormsFormlyService;
  }

  get qovAffService() {
    return this._qovAffService;
  }

  /**
   * This service is not in FUNCTION_LIBRARY, so a page that provides just that list takes it from
   * an outer injector and may share it with other pages. It must therefore keep nothing about one
   * form.
   */
  get qovArrayService() {
    return this._qovArrayService;
  }

  get qovBankService() {
    return this._qovBankService;
  }

  get qovConvertService() {
    return this._qovConvertService;
  }

  get qovCsssService() {
    return this._qovCsssService;
  }

  get qovDtService() {
    return this._qovDtService;
  }

  get qovMutationService() {
    return this._qovMutationService;
  }

  get qovOaService() {
    return this._qovOaService;
  }

  get qovPaysService() {
    return this._qovPaysService;
  }

  get qovServiceService() {
    return this._qovServiceService;
  }

  get qovSignService() {
    return this._qovSignService;
  }

  get qovTelecomService() {
    return this._qovTelecomService;
  }

  get qovTextService() {
    return this._qovTextService;
  }

  get qovTypeService() {
    return this._qovTypeService;
  }

  get qovFullService() {
    return this._qovFullService;
  }

  /** Looks by the name of the field, which for the configuration service differs from that of its getter. */
  getService(name: unknown): unknown {
    const text = requireText(name);
    // Only the first letter is changed, so 'QovFullService' and 'qovFullService' both lead to
    // '_qovFullService', while the rest of the name must match exactly.
    const key = `_${text.charAt(0).toLowerCase()}${text.slice(1)}`;
    // Only own fields count. The name '_proto__' makes the key '__proto__', which is inherited,
    // and so gives undefined like any unknown name.
    return Object.hasOwn(this, key) ? Reflect.get(this, key) : undefined;
  }
}

/**
 * All that reads the tables of a form, for the `providers` of the form page: each page has its own, since scripts can
 * outlive their page, and the next one may be about somebody else.
 */
export const FUNCTION_LIBRARY: Provider[] = [
  EFormsServiceFactory,
  EFormsConfigurationService,
  EFormsGlobalDataService,
  QovAffService,
  QovCitService,
  QovCsssService,
  QovFullService,
  QovOaService,
  QovPaysService,
  QovServiceService,
];
