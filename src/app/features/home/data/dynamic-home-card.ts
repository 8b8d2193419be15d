import type { Feature } from '@core/database/feature-manager-service';
import type { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import type { LifeEvent } from '@core/model/home-tile/life-event';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';

/** Something that home may have a card for. Beside the subject it holds one of the other fields. */
export interface DynamicHomeCard {
  /** Null for a home tile whose subject the app doesn't know. */
  subjectLifeEvents: HomeTileSubject | null;
  lifeEvent?: LifeEvent;
  indemnityDetails?: IndemnityDetails;
  scheduledWarning?: MaintenanceWarning;
  activeWarning?: MaintenanceWarning;
  feature?: Feature;
}
