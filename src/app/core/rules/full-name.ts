import { titleCase } from './title-case';

/** "Anne Dupont". It is not escaped. */
export function fullName({ firstName, lastName }: { firstName?: string; lastName?: string }): string {
  return titleCase([firstName, lastName].filter(Boolean).join(' '));
}

/** The first name, as in "Léa n'a pas …". The fund knows some newborns by their last name only. */
export function shortName({ firstName, lastName }: { firstName?: string; lastName?: string }): string {
  return titleCase(firstName?.trim() || lastName);
}
