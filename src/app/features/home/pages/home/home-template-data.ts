/*
 * Gathers what the home page's template draws into one record beside its loading flag;
 * `cardRefundData` may be null, while `cardsMenuData` needs an array even when there is nothing to
 * list.
 */
import type { CardMenuData } from '../../components/card-menu-data';
import type { CardRefundData } from '../../components/card-refund-data';
import type { NavBarHomePageData } from '../../components/nav-bar-home-page-data';
import type { DynamicHomeCardsData } from '../../data/dynamic-home-cards-data';

export interface HomeTemplateData {
  navBarHomePageData: NavBarHomePageData;
  dynamicHomeCards: DynamicHomeCardsData;
  cardRefundData: CardRefundData | null;
  cardsMenuData: CardMenuData[];
  /** True until the member has passed the checks of `HomeGates`. */
  isLoading: boolean;
}
