/*
 * Renders the alert and situation cards, clicks their elements and collects the emitted actions in
 * an array. Comparing the whole array catches a doubled tap as well as a missing one.
 */
import { TestTemplate } from '@testing/test-template';
import { TileAction } from '@core/model/app/tile-action';
import { CardAlertComponent } from '@ui/components/cards/card-alert-component';
import { CardSituationComponent } from '@ui/components/cards/card-situation-component';
import type { TileActionData } from '@ui/components/cards/tile-action-data';

const to = (redirection: string): { tileActionData: TileActionData } => ({
  tileActionData: { action: TileAction.REDIRECTION, redirection },
});

it.each(['Payer', ''])('an alert card with the label "%s" can be tapped anywhere, and once', label => {
  const data = { title: 'Titre', buttonLabel: label, ...to('/a') };
  const card = new TestTemplate(CardAlertComponent, { data });
  const taps: TileActionData[] = [];
  card.component.cardAlertClickedEvent.subscribe(action => taps.push(action));

  // With a label the card has an ion-button, without one a plain button. The title is tapped
  // afterwards, so two taps must give exactly two actions.
  card.find(label ? 'ion-button' : 'button').forEach(button => button.click());
  card.find('.C05AC')[0].click();

  expect(taps).toEqual([data.tileActionData, data.tileActionData]);
});

it('a situation card has an action of its own for each row', () => {
  const situation = (name: string) => ({ header: `pour ${name}`, title: name, subtitle: '', ...to(name) });
  const data = { ...situation('ANNE'), subSituationCardData: [situation('LÉA'), situation('HUGO')] };
  const card = new TestTemplate(CardSituationComponent, { data });
  const taps: TileActionData[] = [];
  card.component.cardClickedEvent.subscribe(action => taps.push(action));

  // The main person's button comes first, then the dependants' in their given order.
  const buttons = card.find('button');
  buttons.forEach(button => button.click());

  expect(taps).toEqual(['ANNE', 'LÉA', 'HUGO'].map(name => to(name).tileActionData));
  // The header 'pour LÉA' is shown as 'Pour Léa', and it is all the text in the button.
  expect(buttons[1].textContent.trim()).toBe('Pour Léa');
});
