import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import type { AlternativeTherapistType } from '@core/model/eforms/alternative-therapist-type';
import {
  type Contraceptive,
  type ContraceptiveType,
  contraceptiveTypeToSearchType,
  mapContraceptives,
} from '@core/model/eforms/contraceptive';
import {
  type PagedSearchResult,
  mapAlternativeTherapists,
  mapDiabetesMedicines,
  mapDiets,
  mapHomeopathicMedicines,
  mapPsychologists,
  mapVaccines,
  toPagedResult,
} from '@core/model/eforms/search-results';
import type { Dto } from '@core/model/readers';

export interface PageRequest {
  /** Counted from 1. */
  page: number;
  pageSize: number;
}

export interface WebApiSearchCriteria {
  text?: string;
  zipCode?: string;
  /** A provider's agreement number, or the CNK code of an article. */
  aggregationNumber?: number;
  type?: ContraceptiveType;
  isDesensitizing?: boolean;
  alternativeTherapistTypes?: AlternativeTherapistType[];
}

type Query = Record<string, string | number | boolean | undefined>;
type Page<Item = Dto> = Observable<PagedSearchResult<Item>>;

/** The fund's lists of approved care providers and of medicines, page by page. Failures reach the caller unchanged. */
@Injectable({ providedIn: 'root' })
export class VeloraWebApiService {
  private readonly http = inject(HttpClient);
  private readonly configuration = inject(ConstantsService).configuration;

  getSmokingCessationMedicine(request: PageRequest, criteria: WebApiSearchCriteria): Page {
    const path = ['cst', ...pageSegments(request)];
    return this.get<Dto[]>(path, articleQuery(criteria), this.configuration.DATA_POWER_URL_WAL).pipe(
      map(toSmokingCessationPage),
    );
  }

  getPsychologists(request: PageRequest, criteria: WebApiSearchCriteria): Page {
    const { searchText, aggregationNumber } = providerQuery(criteria);
    const query = { searchText, zipText: trimmed(criteria.zipCode), aggregationNumber };
    return this.get(['approvedproviders', 'psychologists', ...pageSegments(request)], query).pipe(
      map(answer => toPagedResult(answer, 'psychologists', mapPsychologists)),
    );
  }

  getDiets(request: PageRequest, criteria: WebApiSearchCriteria): Page {
    return this.get(['approvedproviders', 'diets', ...pageSegments(request)], providerQuery(criteria)).pipe(
      map(answer => toPagedResult(answer, 'diets', mapDiets)),
    );
  }

  getAlternativeTherapists(request: PageRequest, criteria: WebApiSearchCriteria): Page {
    const [page, nbrPerPage] = pageSegments(request);
    const flags = criteria.alternativeTherapistTypes?.length ? criteria.alternativeTherapistTypes : ['wantAllTypes'];
    const query = {
      page,
      nbrPerPage,
      ...providerQuery(criteria),
      ...Object.fromEntries(flags.map(flag => [flag, true])),
    };
    return this.get(['approvedproviders', 'alternativetherapists'], query).pipe(
      map(answer => toPagedResult(answer, 'therapist', mapAlternativeTherapists)),
    );
  }

  getContraceptives(request: PageRequest, criteria: WebApiSearchCriteria): Page<Contraceptive> {
    const query = { ...articleQuery(criteria), types: contraceptiveTypeToSearchType(criteria.type) };
    return this.get(['medicalarticles', 'contraceptives', ...pageSegments(request)], query).pipe(
      map(answer => toPagedResult(answer, 'contraceptive', mapContraceptives)),
    );
  }

  getVaccins(request: PageRequest, criteria: WebApiSearchCriteria): Page {
    const query = { ...articleQuery(criteria), isDesensitizing: criteria.isDesensitizing };
    return this.get(['medicalarticles', 'vaccins', ...pageSegments(request)], query).pipe(
      map(answer => toPagedResult(answer, 'vaccins', mapVaccines)),
    );
  }

  getDiabeteMedicine(request: PageRequest, criteria: WebApiSearchCriteria): Page {
    return this.get(['medicalarticles', 'diabetemedicines', ...pageSegments(request)], articleQuery(criteria)).pipe(
      map(answer => toPagedResult(answer, 'diabete', mapDiabetesMedicines)),
    );
  }

  getHomeopathicMedicine(request: PageRequest, criteria: WebApiSearchCriteria): Page {
    return this.get(['medicalarticles', 'homeopathicmedicines', ...pageSegments(request)], articleQuery(criteria)).pipe(
      map(answer => toPagedResult(answer, 'homeopathic', mapHomeopathicMedicines)),
    );
  }

  private get<Answer = Dto>(path: (string | number)[], query: Query, base = this.configuration.DATA_POWER_URL) {
    return this.http.get<Answer>(buildAddress(base, ['v1', ...path], query), { headers: ACCEPT_JSON });
  }
}

/** The gateway counts pages from 0. */
function pageSegments({ page, pageSize }: PageRequest): number[] {
  return [page - 1, pageSize];
}

function providerQuery({ text, aggregationNumber }: WebApiSearchCriteria): Query {
  return { searchText: trimmed(text), aggregationNumber: aggregationNumber || undefined };
}

function articleQuery({ text, aggregationNumber }: WebApiSearchCriteria): Query {
  return { searchText: trimmed(text), cnk: aggregationNumber || undefined };
}

function trimmed(text: unknown): string | undefined {
  return String(text ?? '').trim() || undefined;
}

/** This list has no envelope: each row says where it stands in the whole result. */
function toSmokingCessationPage(rows: Dto[]): PagedSearchResult {
  const { rowNum = 0, totalCount = 0 } = rows.at(-1) ?? {};
  return {
    searchTotalCount: totalCount,
    moreData: Number(rowNum) < totalCount,
    mappedData: rows.map(({ cnk, denomination, conditionnement }) => ({
      aggregationNumber: trimmed(cnk),
      name: trimmed(denomination),
      packing: trimmed(conditionnement),
    })),
  };
}
