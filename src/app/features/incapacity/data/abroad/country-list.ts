import type { Country } from '@core/model/member/country';
import { normaliseForSearch } from '@core/rules/normalise-for-search';

/** The names that start with the text, then those that only contain it, each part in alphabetical order. */
export function searchCountries(countries: readonly Country[], text: string): Country[] {
  const searched = normaliseForSearch(text);
  const matches = countries
    .map(country => ({ country, key: normaliseForSearch(country.name) }))
    .filter(({ key }) => key.includes(searched))
    .sort((one, other) => Number(one.key > other.key) - Number(one.key < other.key));
  return [
    ...matches.filter(({ key }) => key.startsWith(searched)),
    ...matches.filter(({ key }) => !key.startsWith(searched)),
  ].map(({ country }) => country);
}

/** Where a tapped country leads. */
export function pageAfterCountry(country: Country, flow: { bypass: boolean; isIndemnityFlow: boolean }) {
  if (flow.bypass && country.coveredByEuropeanCard && !flow.isIndemnityFlow) {
    return '/demands/address-selection';
  }
  if (flow.bypass && (country.coveredByBilateralConvention || flow.isIndemnityFlow)) {
    return '/abroad-vacation/form-vacation';
  }
  return '/abroad-vacation/country-details';
}
