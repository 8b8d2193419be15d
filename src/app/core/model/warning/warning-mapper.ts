import { inBelgium } from '../../rules/belgian-time';
import { dateOrInvalid, mapEach, recordMapper, textOrNull, textsOf } from '../readers';
import type { MaintenanceWarning, WarningAction } from './maintenance-warning';

/** A date in the cloud database is usually a Firestore timestamp, but the fund's staff also enter dates as text. */
function dateOf(value: unknown): Date {
  const seconds = (value as { seconds?: number } | null | undefined)?.seconds ?? 0;
  return seconds > 0 ? inBelgium(new Date(seconds * 1000)) : dateOrInvalid(value);
}

/** Turns the documents of the collection "warnings" into records of ours. */
export class WarningMapper {
  static readonly actionDtoToAction = recordMapper((dto): WarningAction => ({
    action: textOrNull(dto.action),
    contentText: textOrNull(dto.contentText),
    target: textOrNull(dto.target),
  }));

  static readonly warningDtoToWarning = recordMapper((dto): MaintenanceWarning => ({
    actions: mapEach(dto.actions, WarningMapper.actionDtoToAction, 'WarningMapper - actions'),
    startWarning: dateOf(dto.startWarning),
    startMaintenance: dateOf(dto.startMaintenance),
    endMaintenance: dateOf(dto.endMaintenance),
    isDisabled: dto.isDisabled,
    disabledPages: textsOf(dto.disabledPages),
    features: textsOf(dto.features),
    platforms: textsOf(dto.platforms),
    backDoorIsEnabled: dto.backDoorIsEnabled,
    uuids: textsOf(dto.uuids),
    unaffectedVersions: textsOf(dto.unaffectedVersions),
    customTitle: textOrNull(dto.customTitle),
    description: textOrNull(dto.description),
    smallDescription: textOrNull(dto.smallDescription),
  }));
}
