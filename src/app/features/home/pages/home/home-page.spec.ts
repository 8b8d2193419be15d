import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { TestGateway } from '../../../../core/gateway/test-gateway';
import type { ButtonActionData } from '../../../../core/model/app/button-action';
import { FlowName } from '../../../../core/model/app/flow-name';
import { CurrentUserService } from '../../../../core/store/current-user-service';
import { MemberState } from '../../../../core/store/member-state';
import { NavigationService } from '../../../../core/store/navigation-service';
import { ANNE, signInWithItsme, startApp } from '../../../../shell/session/test-session';
import { AppMenuService } from '../../data/app-menu-service';
import { HomePage } from './home-page';

const JEAN = '62070413727';

describe('The menu of home', () => {
  let gateway: TestGateway;
  beforeAll(async () => (gateway = await TestGateway.start()));
  afterAll(() => gateway.close());

  /** Taps the first cards, and notes what the next pages are told. */
  async function tapFirstCards(niss: string): Promise<unknown[]> {
    await startApp(gateway);
    await signInWithItsme(gateway, niss);
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    const page = TestBed.createComponent(HomePage).componentInstance as unknown as {
      navigateToNextPage(action?: ButtonActionData): void;
    };
    const cards = TestBed.inject(AppMenuService).initCardsMainMenu();
    expect(cards).toHaveLength(7);
    return cards.slice(0, 2).map(({ buttonActionData }) => {
      page.navigateToNextPage(buttonActionData);
      return [navigate.mock.lastCall?.[0], TestBed.inject(NavigationService).getFlowName()];
    });
  }

  it('asks who has dependants whom it is about', async () => {
    expect(await tapFirstCards(ANNE)).toEqual([
      ['e-forms/me-and-my-family', FlowName.eFormsRefunds],
      ['personal-data/me-and-my-family', FlowName.personalData],
    ]);
    expect(TestBed.inject(CurrentUserService).getSelectedMember()).toBeNull();
  });

  it('leads everybody else to their own data', async () => {
    expect(await tapFirstCards(JEAN)).toEqual([
      ['/e-forms/refund-forms-list', undefined],
      ['/personal-data/details', undefined],
    ]);
    expect(TestBed.inject(CurrentUserService).getSelectedMember()?.userId).toBe(JEAN);
  });

  it('begins a journey abroad afresh', async () => {
    await tapFirstCards(ANNE);
    const country = TestBed.inject(MemberState).value('selectedCountry');
    country.set({ name: 'Espagne' });
    const page = TestBed.createComponent(HomePage).componentInstance as unknown as {
      navigateToNextPage(action?: ButtonActionData): void;
    };
    page.navigateToNextPage(TestBed.inject(AppMenuService).initCardsMainMenu()[5].buttonActionData);
    expect(country.get()).toBeNull();
  });
});
