import { HttpContext, HttpContextToken } from '@angular/common/http';

/** Whether nobody but the caller hears of a failure: no card, no question to the member, no other page. */
export const IS_SILENT = new HttpContextToken(() => false);

/** For what the app sends by itself: `http.put(address, body, { context: SILENTLY })`. */
export const SILENTLY = new HttpContext().set(IS_SILENT, true);
