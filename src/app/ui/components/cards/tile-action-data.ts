import type { Params } from '@angular/router';
import type { TileAction } from '@core/model/app/tile-action';
import type { NewCommunicationContent, UrgentCommunicationContent } from '@core/model/home-tile/communication';
import type { DmgStatus } from '@core/model/member/dmg-status';
import type { FinancialStatement } from '@core/model/policy/financial-statement';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';

interface CertificateArguments {
  certificateId: number | null;
}

/** What a tapped card asks for, each action with what it needs. */
export type TileActionData =
  | { action: TileAction.REDIRECTION; redirection: string; args?: Params; financialStatement?: FinancialStatement }
  | { action: TileAction.INDEMNITY; args: CertificateArguments }
  | { action: TileAction.MODAL; redirection: string; args: CertificateArguments }
  | { action: TileAction.DMG; redirection: string; args: { niss: string; dmgOrder: DmgStatus } }
  | { action: TileAction.WARNING; args: MaintenanceWarning }
  | { action: TileAction.URGENT_COMMUNICATION; args: UrgentCommunicationContent }
  | { action: TileAction.NEW_COMMUNICATION; args: NewCommunicationContent }
  | { action: TileAction.CONTACT | TileAction.CONSENT };
