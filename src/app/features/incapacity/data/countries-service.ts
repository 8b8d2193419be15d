import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, map, throwError } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import type { Country } from '@core/model/member/country';
import { MemberMapper } from '@core/model/member/member-mapper';
import { type Dto, mapEach } from '@core/model/readers';
import { MemberState } from '@core/store/member-state';

const SELECTED_COUNTRY_KEY = 'selectedCountry';
const BYPASS_COUNTRY_DETAILS_KEY = 'bypassCountryDetails';
const IS_INDEMNITY_FLOW_KEY = 'isIndemnityFlow';
const PERIOD_KEY = 'period';

/** The first and the last day of a stay. */
export interface StayPeriod {
  startDate: Date;
  endDate: Date;
}

/** The countries at the gateway, and what the screens about a stay abroad hand to each other. */
@Injectable({ providedIn: 'root' })
export class CountriesService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly memberState = inject(MemberState);
  private readonly selectedCountry = this.memberState.value<Country>(SELECTED_COUNTRY_KEY, { isSubject: true });
  private readonly isIndemnityFlow = this.memberState.value<boolean>(IS_INDEMNITY_FLOW_KEY, { isSubject: true });
  private readonly period = this.memberState.value<StayPeriod>(PERIOD_KEY, { isSubject: true });
  private readonly bypassCountryDetails = this.memberState.value<boolean>(BYPASS_COUNTRY_DETAILS_KEY, {
    isSubject: true,
  });

  /** An answer without its list fails: only an empty list means that there is no country. */
  getCountries(): Observable<Country[]> {
    return this.read().pipe(
      map(answer => {
        const list: unknown = answer?.countries?.country;
        if (!Array.isArray(list)) {
          throw new Error('CountriesService.getCountries returned no list of countries');
        }
        return mapEach(list, MemberMapper.countryDtoToCountry, 'CountriesService').filter(canBeListed);
      }),
    );
  }

  /** The highest rank first. */
  getPopularCountries(): Observable<Country[]> {
    const rank = ({ isPopular }: Country) => isPopular ?? 0;
    return this.getCountries().pipe(
      map(countries => countries.filter(country => rank(country) > 0).sort((one, other) => rank(other) - rank(one))),
    );
  }

  getCountry(id: number | string): Observable<Country> {
    return this.read(id).pipe(
      map(answer => {
        const country = MemberMapper.countryDtoToCountry(answer?.country as Dto | undefined);
        if (!country) {
          throw new Error('CountriesService.getCountry returned no country');
        }
        return country;
      }),
      catchError((failure?: Partial<Error>) => throwError(() => new Error(failure?.message || 'Unknown Error'))),
    );
  }

  /** The gateway doesn't list Belgium, but a stay there during an incapacity has to be declared too. */
  getBelgiumInformation(): Country {
    return {
      name: 'Belgique',
      code: 'BE',
      coveredByEuropeanCard: true,
      coveredByBilateralConvention: false,
      coveredByHalvex: true,
      isPopular: 7,
    };
  }

  getSelectedCountry(): Country | null {
    return this.selectedCountry.get();
  }

  setSelectedCountry(country: Country | null): void {
    this.selectedCountry.set(country);
  }

  isSelectedCountryIsBelgium(): boolean {
    return this.getSelectedCountry()?.name.toUpperCase() === 'BELGIQUE';
  }

  /** True when the list of countries skips the page about a country's cover. */
  getBypassCountryDetails(): boolean | null {
    return this.bypassCountryDetails.get();
  }

  setBypassCountryDetails(bypass: boolean | null): void {
    this.bypassCountryDetails.set(bypass);
  }

  /** True while the member declares a stay during an incapacity, rather than ordering travel documents. */
  getIsIndemnityFlow(): boolean | null {
    return this.isIndemnityFlow.get();
  }

  setIsIndemnityFlow(isIndemnityFlow: boolean | null): void {
    this.isIndemnityFlow.set(isIndemnityFlow);
  }

  getSelectPeriodDate(): StayPeriod | null {
    return this.period.get();
  }

  setSelectPeriodDate(period: StayPeriod | null): void {
    this.period.set(period);
  }

  /** For a journey that is told from the beginning. */
  resetData(): void {
    [this.selectedCountry, this.isIndemnityFlow, this.period, this.bypassCountryDetails].forEach(value =>
      value.clear(),
    );
  }

  private read(...id: (number | string)[]): Observable<Dto | null> {
    const address = buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v1', 'countries', ...id]);
    return this.http.get<Dto | null>(address, { headers: JSON_HEADERS });
  }
}

/** The mapper copies both fields unchecked, and a row needs a name to show and a code to be found by. */
function canBeListed({ code, name }: Country): boolean {
  return typeof name === 'string' && name !== '' && code != null;
}
