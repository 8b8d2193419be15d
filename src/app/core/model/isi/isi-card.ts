import { dateOrNull, isEmpty, recordMapper } from '../readers';

/** An ISI+ card: it identifies a member who has no electronic identity card. */
export interface IsiCard {
  niss: string;
  cardNumber: string;
  startDate: Date | null;
  expiryDate: Date | null;
  birthDate: Date | null;
  lastName: string;
  firstName: string;
  sex: 'M' | 'F';
  /** Both codes are image sources. */
  barcode: string | null;
  dataMatrix: string | null;
}

export class IsiMapper {
  /** An answer without national number holds no card. */
  static readonly isiDtoToIsi = recordMapper((dto): IsiCard | undefined =>
    isEmpty(dto.niss)
      ? undefined
      : {
          niss: dto.niss,
          cardNumber: dto.cardNumber,
          startDate: dateOrNull(dto.startDate),
          expiryDate: dateOrNull(dto.expiryDate),
          birthDate: dateOrNull(dto.birthDate),
          lastName: dto.lastName,
          firstName: dto.givenName,
          sex: dto.gender,
          barcode: toImageSource(dto.barcode),
          dataMatrix: toImageSource(dto.dataMatrix),
        },
  );
}

function toImageSource(gif: unknown): string | null {
  return gif && typeof gif === 'string' ? `data:image/gif;base64,${gif}` : null;
}
