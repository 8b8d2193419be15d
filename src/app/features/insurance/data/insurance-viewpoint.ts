import { Sex } from '@core/model/member/member-data';
import type { MemberContext } from '@shell/session/member-context-service';

/** The variant of a key written for a man who reads his own file: "PACH" is a dependant, "WOMAN" a woman. */
export function keyFor({ isSelf, member }: MemberContext, key: string): string {
  return key
    .replace('TITULAR', isSelf ? 'TITULAR' : 'PACH')
    .replace(/-MAN$/, member.sex === Sex.Female ? '-WOMAN' : '-MAN');
}
