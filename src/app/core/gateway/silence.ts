import { HttpContext, HttpContextToken } from '@angular/common/http';

/** Marks a request whose failure goes to the caller only: no error card, no retry question and no navigation. */
export const IS_SILENT = new HttpContextToken(() => false);

/** For background requests that the member did not start: `http.put(address, body, { context: SILENTLY })`. */
export const SILENTLY = new HttpContext().set(IS_SILENT, true);
