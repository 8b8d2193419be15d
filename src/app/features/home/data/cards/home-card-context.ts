import type { TranslateService } from '@ngx-translate/core';
import type { MemberData } from '@core/model/member/member-data';
import type { CurrentUser } from '@core/store/current-user';

/** For whom and when cards are made. */
export interface HomeCardContext {
  /** The signed-in member. */
  user: CurrentUser;
  /** The member whose own page shows the cards. Absent on the home page. */
  member?: MemberData | null;
  now: Date;
  translateService: TranslateService;
}
