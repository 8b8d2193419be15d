import type { TranslateService } from '@ngx-translate/core';
import type { MemberData } from '@core/model/member/member-data';
import type { CurrentUser } from '@core/store/current-user';

/** For whom and when cards are made. */
export interface HomeCardContext {
  /** The signed-in member. */
  user: CurrentUser;
  /** Whose own page shows the cards; home has none. */
  member?: MemberData | null;
  now: Date;
  translateService: TranslateService;
}
