import type { CardMenuData } from '../../components/card-menu-data';
import type { CardRefundData } from '../../components/card-refund-data';
import type { NavBarHomePageData } from '../../components/nav-bar-home-page-data';
import type { DynamicHomeCardsData } from '../../data/dynamic-home-cards-data';

export interface HomeTemplateData {
  navBarHomePageData: NavBarHomePageData;
  dynamicHomeCards: DynamicHomeCardsData;
  cardRefundData: CardRefundData | null;
  cardsMenuData: CardMenuData[];
  /** Until it is sure that the member may see the page. */
  isLoading: boolean;
}
