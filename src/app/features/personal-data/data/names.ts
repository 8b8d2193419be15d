import type { MemberData } from '@core/model/member/member-data';
import { titleCase } from '@core/rules/title-case';

/** "Anne Dupont". It is not escaped. */
export function fullName({ firstName, lastName }: { firstName?: string; lastName?: string }): string {
  return titleCase([firstName, lastName].filter(Boolean).join(' '));
}

/** The name of the member's titular, when the fund has both parts of it. */
export function titularName({ titular }: MemberData): string | undefined {
  return titular?.firstName && titular.lastName ? fullName(titular) : undefined;
}
