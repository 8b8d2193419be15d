import { titleCase } from './title-case';

/** "Anne Dupont". It is not escaped. */
export function fullName({ firstName, lastName }: { firstName?: string; lastName?: string }): string {
  return titleCase([firstName, lastName].filter(Boolean).join(' '));
}

/** The first name in title case, as in "Léa n'a pas …", or the last name, by which alone the fund knows some newborns. */
export function firstNameOf({ firstName, lastName }: { firstName?: string; lastName?: string }): string {
  return titleCase(firstName?.trim() || lastName);
}
