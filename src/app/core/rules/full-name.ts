import { titleCase } from './title-case';

/** "Anne Dupont". It is not escaped. */
export function fullName({ firstName, lastName }: { firstName?: string; lastName?: string }): string {
  return titleCase([firstName, lastName].filter(Boolean).join(' '));
}
