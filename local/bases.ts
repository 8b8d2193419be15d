/** The path of each configured base URL on this server. As at the real gateway, `KELO` lies under `WAL`. */
export const MAIN = '/gateway/';
export const WAL = '/gateway-wal/';
export const KELO = '/gateway-wal/kelo/';
export const SIT = '/gateway-sit/';
export const FILES = '/gateway-files/';
