import type { ButtonActionData } from '@core/model/app/button-action';

/** Leads to one of the app's main areas. */
export interface CardMenuData {
  title: string;
  description: string;
  picto: string;
  buttonActionData: ButtonActionData;
}
