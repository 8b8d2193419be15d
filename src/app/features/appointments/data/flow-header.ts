import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';

/** The header of a screen in the middle of a flow: its arrow goes one step back, also when a link opened it as a modal. */
export function flowHeader(title: string, more: NavBarDetailsData = {}): NavBarDetailsData {
  return { title, hasToManagedCloseModalInsteadOfBack: true, shouldUpperLeftButtonBeAnArrow: true, ...more };
}
