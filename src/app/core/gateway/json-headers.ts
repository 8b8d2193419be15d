export const ACCEPT_JSON = { Accept: 'application/json' };

/** Most gateway services require both headers, even on a GET. */
export const JSON_HEADERS = { ...ACCEPT_JSON, 'Content-Type': 'application/json' };

export const JSON_REQUEST = { headers: JSON_HEADERS };
