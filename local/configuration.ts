import acceptance from '../public/assets/config/config.json' with { type: 'json' };
import { FILES, KELO, MAIN, SIT, WAL } from './bases';

/** The acceptance configuration, with everything that the app calls moved to this server. */
export function localConfiguration(origin: string): typeof acceptance {
  return {
    ...acceptance,
    DATA_POWER_URL: origin + MAIN,
    DATA_POWER_URL_WAL: origin + WAL,
    DATA_POWER_URL_WAL_SIT: origin + SIT,
    DATA_POWER_FILE_POST_URL: origin + FILES,
    DATA_POWER_KELO_SERVICES: origin + KELO,
    ITS_ME: acceptance.ITS_ME.replace(/^[^?]*/, `${origin}/itsme`),
  };
}
