/*
 * Checks where the cards of the home menu lead and what they leave behind for the next page. `tap`
 * takes a card by its place in the real menu and hands its data to the page's own method, with
 * only the navigation replaced. The expected places, flow names and selected member depend on
 * whether the signed-in member has dependants.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { ANNE, JEAN } from '@local/national-numbers';
import { ButtonAction } from '@core/model/app/button-action';
import { FlowName } from '@core/model/app/flow-name';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { NavigationService } from '@core/store/navigation-service';
import { signInWithItsme, useApp } from '@testing/test-session';
import { AppMenuService } from '../../data/app-menu-service';
import { HomePage } from './home-page';

describe('The menu of home', () => {
  const gateway = useApp();

  /** Taps the card of that place in the menu, and notes what the next page is told. */
  function tap(index: number): unknown {
    // A test may tap twice, and the recorded calls then add up, which is why the last call is
    // read.
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    const card = TestBed.inject(AppMenuService).initCardsMainMenu()[index];
    // The brackets reach a protected method. The component is created outside a router outlet, so
    // `ionViewWillEnter` doesn't run and neither gates nor cards interfere.
    TestBed.createComponent(HomePage).componentInstance['navigateToNextPage'](card.buttonActionData);
    return [navigate.mock.lastCall?.[0], TestBed.inject(NavigationService).getFlowName()];
  }

  it('opens the family chooser for a member with dependants', async () => {
    await signInWithItsme(gateway, ANNE);
    expect(tap(0)).toEqual(['e-forms/me-and-my-family', FlowName.eFormsRefunds]);
    expect(tap(1)).toEqual(['personal-data/me-and-my-family', FlowName.personalData]);
    // No one is selected yet: that choice is left to the family page.
    expect(TestBed.inject(CurrentUserService).getSelectedMember()).toBeNull();
  });

  it("opens the member's own data when there are no dependants", async () => {
    await signInWithItsme(gateway, JEAN);
    // With nobody to choose from, the family page is skipped, so no flow name is needed and the
    // member is selected at once.
    expect(tap(0)).toEqual(['/e-forms/refund-forms-list', undefined]);
    expect(tap(1)).toEqual(['/personal-data/details', undefined]);
    expect(TestBed.inject(CurrentUserService).getSelectedMember()?.userId).toBe(JEAN);
  });

  // An object becomes query parameters, while a flow name, being text, adds nothing to the
  // address.
  it.each([
    [{ year: 2026 }, { queryParams: { year: 2026 } }],
    [FlowName.personalData, undefined],
  ])('hands the arguments %j to the next page as %j', (args, extras) => {
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    const action = { action: ButtonAction.REDIRECTION, redirection: '/contact', args };
    TestBed.createComponent(HomePage).componentInstance['navigateToNextPage'](action);
    expect(navigate).toHaveBeenCalledWith('/contact', extras);
  });

  // The card at index 5 opens the list of countries. A country left in the state would otherwise
  // still count as chosen there.
  it('forgets the country chosen earlier when the abroad flow is opened', () => {
    const country = TestBed.inject(MemberState).value('selectedCountry');
    country.set({ name: 'Espagne' });
    expect(tap(5)).toEqual(['/abroad-vacation/list-countries', undefined]);
    expect(country.get()).toBeNull();
  });
});
