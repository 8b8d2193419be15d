/*
 * Builds the list from which a member chooses what to declare: an incapacity, which is offered in
 * every case, or a hospital stay, whose row depends on what is known of the household's insurance.
 */
import { ButtonAction } from '@core/model/app/button-action';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';

const ARROW = './assets/icons/icon_arrow-right_light.svg';

const INCAPACITY: RowRegularData = {
  text: 'IN-CASE-OF-ILLNESS-OR-ACCIDENT.FIRST-CHOICE.TITLE',
  description: 'IN-CASE-OF-ILLNESS-OR-ACCIDENT.FIRST-CHOICE.DESCRIPTION',
  leftPictogram: './assets/icons/icon_help_accent.svg',
  rightPictogram: ARROW,
  buttonAction: { action: ButtonAction.REDIRECTION, redirection: '/scan-documents/medical-consultation' },
};

const HOSPITALIZATION: RowRegularData = {
  text: 'IN-CASE-OF-ILLNESS-OR-ACCIDENT.SECOND-CHOICE.TITLE',
  description: 'IN-CASE-OF-ILLNESS-OR-ACCIDENT.SECOND-CHOICE.DESCRIPTION',
  leftPictogram: './assets/icons/icon_hospital_accent.svg',
  rightPictogram: ARROW,
};

/**
 * The keys are the states a caller may pass. While loading, the row has no action; once insured,
 * its action is OTHER without a route, so the screen itself must handle the tap. An empty list
 * leaves the incapacity row alone.
 */
const HOSPITALIZATION_ROWS = {
  loading: [{ ...HOSPITALIZATION, dataAreLoading: true }],
  insured: [{ ...HOSPITALIZATION, buttonAction: { action: ButtonAction.OTHER } }],
  uninsured: [],
};

export function createListRegularData(household: keyof typeof HOSPITALIZATION_ROWS): ListRegularData {
  return {
    navBarDetailsData: { title: 'IN-CASE-OF-ILLNESS-OR-ACCIDENT.HEADER', defaultBackUrl: '/home' },
    listRegularGroups: [
      {
        dividerTitle: 'IN-CASE-OF-ILLNESS-OR-ACCIDENT.WHAT-DO-YOU-WANT-TO-DECLARE',
        rowsRegularData: [INCAPACITY, ...HOSPITALIZATION_ROWS[household]],
      },
    ],
  };
}
