/*
 * Reads a member's mandates from the gateway and describes the shape of the answer. The one
 * request passes the fields on as they came, except for the list of items, which is cleaned first.
 * Dates therefore remain texts here, and code that uses them has to parse them.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import type { MandateKind } from '@core/model/member/mandate-kind';
import type { MandatePeriodicity } from '@core/model/member/mandate-periodicity';
import type { MandateStatus } from '@core/model/member/mandate-status';
import { unwrap } from '@core/model/readers';

/** As the gateway sends it. The "SupplInsurance" fields are about the mandate of the mutuality. */
export interface BankMandatesData {
  /**
   * Holds no empty entries once it has passed through getBankMandates, so callers read scope and
   * status without a check.
   */
  items: BankMandateItem[];
  isOngoingNightlyMaintenance?: boolean;
  maintenancePeriod?: NightlyMaintenancePeriod | null;
  lastSupplInsuranceMandateSubmission?: string | null;
  /**
   * The name must stay that of the submission field plus "Details", because bank-mandates.ts
   * builds this key from the other one. The same holds for the SMA pair.
   */
  lastSupplInsuranceMandateSubmissionDetails?: MandateSubmissionDetails | null;
  lastSmaMandateSubmission?: string | null;
  lastSmaMandateSubmissionDetails?: MandateSubmissionDetails | null;
}

export interface BankMandateItem {
  scope: MandateKind;
  status: MandateStatus;
  iban?: string;
  /** The reference of the mandate. */
  mandate?: string;
  owner?: string;
  periodicity?: MandatePeriodicity;
  /** Usually "yyyymmdd". */
  productionDate?: string;
}

export interface NightlyMaintenancePeriod {
  endHour?: number | null;
  endMinutes?: number | null;
}

export interface MandateSubmissionDetails {
  /**
   * Matched against 1, 3, 6 and 12 in bank-mandates.ts; another number yields no periodicity text.
   */
  PeriodicityInMonths?: number;
  IBAN?: string;
  TitularName?: string;
}

/** The direct debits of a member. The app only reads them: a change is an e-form. */
@Injectable({ providedIn: 'root' })
export class BankMandatesService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  getBankMandates(niss: string): Observable<BankMandatesData> {
    const { DATA_POWER_KELO_SERVICES } = this.constantsService.configuration;
    const address = buildAddress(DATA_POWER_KELO_SERVICES, ['v4', 'members', niss, 'bank-mandates']);
    // Spreading a null answer adds no fields, so subscribers get an object even then.
    return this.http
      .get<BankMandatesData | null>(address, { headers: ACCEPT_JSON })
      .pipe(map(answer => ({ ...answer, items: unwrap(answer, 'items').filter(Boolean) as BankMandateItem[] })));
  }
}
