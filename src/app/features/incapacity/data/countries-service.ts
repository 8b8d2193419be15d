import { Injectable, inject } from '@angular/core';
import { MemberState } from '@core/store/member-state';

/** What the screens about a stay abroad hand to each other. */
@Injectable({ providedIn: 'root' })
export class CountriesService {
  private readonly memberState = inject(MemberState);
  private readonly selectedCountry = this.memberState.value('selectedCountry');
  private readonly isIndemnityFlow = this.memberState.value<boolean>('isIndemnityFlow');
  private readonly period = this.memberState.value('period');
  private readonly bypassCountryDetails = this.memberState.value<boolean>('bypassCountryDetails');

  /** For a journey that is told from the beginning. */
  resetData(): void {
    [this.selectedCountry, this.isIndemnityFlow, this.period, this.bypassCountryDetails].forEach(value =>
      value.clear(),
    );
  }
}
