/** Where each base of the configuration lies on this server. As in reality, the one of "v4/" begins with the second. */
export const MAIN = '/gateway/';
export const WAL = '/gateway-wal/';
export const KELO = '/gateway-wal/kelo/';
export const SIT = '/gateway-sit/';
export const FILES = '/gateway-files/';
