export const ACCEPT_JSON = { Accept: 'application/json' };

/** Most of the gateway's services want both, on a GET too. */
export const JSON_HEADERS = { ...ACCEPT_JSON, 'Content-Type': 'application/json' };
