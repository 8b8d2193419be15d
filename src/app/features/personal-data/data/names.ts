import type { MemberData } from '@core/model/member/member-data';
import { fullName } from '@core/rules/full-name';

/** The name of the member's titular, when the fund has both parts of it. */
export function titularName({ titular }: MemberData): string | undefined {
  return titular?.firstName && titular.lastName ? fullName(titular) : undefined;
}
