import type { Dto } from '../model/readers';

export interface FederationAddress {
  street: string;
  streetNumber: string;
  postalCode: string;
  city: string;
}

export interface FederationContact {
  /** Twelve digits that begin with "0032". */
  phone: string;
  email: string;
  emailCIT?: string;
  name?: string;
  address: FederationAddress;
}

/** Federation numbers, written as text, with their contact data. */
export type FederationContacts = Record<string, FederationContact>;

/** The configuration: one JSON file per environment, read before the first screen. */
export interface KeloCoreModuleConfig {
  DATA_POWER_URL: string;
  DATA_POWER_URL_WAL: string;
  DATA_POWER_URL_WAL_SIT: string;
  DATA_POWER_FILE_POST_URL: string;
  DATA_POWER_KELO_SERVICES: string;
  DATA_POWER_CLIENT_ID: string;
  /** Left empty, because anybody can download the configuration file. */
  DATA_POWER_SECRET: string;
  CLIENT_APP_ID: string;
  IS_DEBUG: boolean;
  HTTP_TIMEOUT: number;
  ITS_ME: string;
  OFFICES_MAP_URL: string;
  /** The search page of the maps service. An encoded postal address is appended to it. */
  MAPS_SEARCH_URL: string;
  /**
   * The key of the maps service. It is public like the whole file, but the service accepts it only from the fund's
   * pages.
   */
  MAPS_API_KEY: string;
  HALVEX_PHONE: string;
  TANDU_URL: string;
  PELDA_URL: string;
  ZEMBRA_URL: string;
  VELORA_CONTACT_URL: string;
  NOTIFICATION_URL_LINK_ORIGIN: string;
  NOTIFICATION_URL_LINK_ORIGIN_ACC: string;
  NOTIFICATION_URL_LINK_ORIGIN_OLD: string;
  NOTIFICATION_URL_LINK_ORIGIN_ACC_OLD: string;
  KELO_AGREEMENTS_URL: string;
  KELO_INDEMNITY_ATTEST_URL: string;
  KELO_REFUND_DETAIL_DEEPLINK_URL: string;
  /** The mailbox and the phone for members whose federation is unknown. */
  EMAIL_SUPPORT: string;
  PHONE_NUMBER_SUPPORT: string;
  EMAIL_SMA: string;
  PHONE_NUMBER_SMA: string;
  DEFAULT_NUMBER_OF_RECORDS_PER_PAGINATION_UI: number;
  FEDERATIONS_CONTACT: FederationContacts;
  FEDERATIONS_SOCIAL_SERVICE_CONTACT: FederationContacts;
  WARNINGS: unknown;
  COMMUNICATION: unknown;
}

const CONFIGURATION_KEYS: readonly (keyof KeloCoreModuleConfig)[] = [
  'DATA_POWER_URL',
  'DATA_POWER_URL_WAL',
  'DATA_POWER_URL_WAL_SIT',
  'DATA_POWER_FILE_POST_URL',
  'DATA_POWER_KELO_SERVICES',
  'DATA_POWER_CLIENT_ID',
  'DATA_POWER_SECRET',
  'CLIENT_APP_ID',
  'IS_DEBUG',
  'HTTP_TIMEOUT',
  'ITS_ME',
  'OFFICES_MAP_URL',
  'MAPS_SEARCH_URL',
  'MAPS_API_KEY',
  'HALVEX_PHONE',
  'TANDU_URL',
  'PELDA_URL',
  'ZEMBRA_URL',
  'VELORA_CONTACT_URL',
  'NOTIFICATION_URL_LINK_ORIGIN',
  'NOTIFICATION_URL_LINK_ORIGIN_ACC',
  'NOTIFICATION_URL_LINK_ORIGIN_OLD',
  'NOTIFICATION_URL_LINK_ORIGIN_ACC_OLD',
  'KELO_AGREEMENTS_URL',
  'KELO_INDEMNITY_ATTEST_URL',
  'KELO_REFUND_DETAIL_DEEPLINK_URL',
  'EMAIL_SUPPORT',
  'PHONE_NUMBER_SUPPORT',
  'EMAIL_SMA',
  'PHONE_NUMBER_SMA',
  'DEFAULT_NUMBER_OF_RECORDS_PER_PAGINATION_UI',
  'FEDERATIONS_CONTACT',
  'FEDERATIONS_SOCIAL_SERVICE_CONTACT',
  'WARNINGS',
  'COMMUNICATION',
];

/** Unknown keys in the file are dropped, and a missing key leaves its field empty. */
export function configurationToKeloCoreModuleConfig(json: Dto): KeloCoreModuleConfig {
  return Object.fromEntries(CONFIGURATION_KEYS.map(key => [key, json[key]])) as unknown as KeloCoreModuleConfig;
}
