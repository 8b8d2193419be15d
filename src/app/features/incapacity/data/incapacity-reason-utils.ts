import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';

const LABELS = new Map<IncapacityKind | null, string>([
  [IncapacityKind.incapacity, 'SHARED.INCAPACITY-OF-WORK'],
  [IncapacityKind.invalidity, 'SHARED.INVALIDITY'],
  [IncapacityKind.maternity, 'SHARED.MATERNITY'],
  [IncapacityKind.birth, 'SHARED.BIRTH'],
  [IncapacityKind.adoption, 'SHARED.ADOPTION'],
]);

export class IncapacityReasonUtils {
  /** A translation key; none for a reason that the app doesn't know. */
  static convertReasonToLabel(reason: IncapacityKind | null): string | undefined {
    return LABELS.get(reason);
  }
}
