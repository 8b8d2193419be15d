/*
 * Turns the gateway's record of an ISI+ card into the app's model, or into undefined when it
 * identifies nobody.
 */
import { dateOrNull, nationalNumberOrNull, recordMapper } from '../readers';
import type { IsiCard } from './isi-card';

export class IsiMapper {
  /** An answer without national number holds no card. */
  static readonly isiDtoToIsi = recordMapper((dto): IsiCard | undefined => {
    // Read before the rest, so that `niss` is never null in a card that is returned.
    const niss = nationalNumberOrNull(dto.niss);
    return niss === null
      ? undefined
      : {
          niss,
          cardNumber: dto.cardNumber,
          startDate: dateOrNull(dto.startDate),
          expiryDate: dateOrNull(dto.expiryDate),
          birthDate: dateOrNull(dto.birthDate),
          lastName: dto.lastName,
          firstName: dto.givenName,
          sex: dto.gender,
          barcode: toImageSource(dto.barcode),
          dataMatrix: toImageSource(dto.dataMatrix),
        };
  });
}

/**
 * Empty text gives null, because a prefix without data would be a broken image source.
 */
function toImageSource(gif: unknown): string | null {
  return gif && typeof gif === 'string' ? `data:image/gif;base64,${gif}` : null;
}
