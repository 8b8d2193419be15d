/** A button of the warnings screen. */
export interface WarningAction {
  action: string | null;
  contentText: string | null;
  /** A link or a route. */
  target: string | null;
}

/** Announces maintenance; while it lasts, closes pages or the whole app. */
export interface MaintenanceWarning {
  actions: WarningAction[];
  startWarning: Date;
  startMaintenance: Date;
  endMaintenance: Date;
  /** The whole app is closed during the maintenance. */
  isDisabled: boolean;
  disabledPages: string[];
  /** Shown one per line under the description. */
  features: string[];
  /** Channels that the warning concerns; none means all. */
  platforms: string[];
  /** The devices in `uuids` may keep using the closed app. */
  backDoorIsEnabled: boolean;
  uuids: string[];
  unaffectedVersions: string[];
  customTitle: string | null;
  description: string | null;
  smallDescription: string | null;
}
