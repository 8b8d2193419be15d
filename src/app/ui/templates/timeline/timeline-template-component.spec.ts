import { ButtonAction } from '@core/model/app/button-action';
import { TestTemplate } from '@testing/test-template';
import { TimelineTemplateComponent } from './timeline-template-component';

describe('TimelineTemplateComponent', () => {
  it('reports what was tapped: a footer button, or a step by its link or its button', () => {
    const [step, send] = [{ action: ButtonAction.MODAL }, { action: ButtonAction.OTHER }];
    const timelineTemplateData = {
      timelinesData: [{ link: 'Lire', buttonContent: 'Ouvrir', buttonAction: step }],
      primaryBottomBtnContent: 'Envoyer',
      primaryBottomBtnActionData: send,
      secondaryBottomBtnContent: 'Appeler',
      tertiaryBottomBtnContent: 'Plus tard',
    };
    const page = new TestTemplate(TimelineTemplateComponent, { timelineTemplateData });
    const taps: unknown[] = [];
    const { component } = page;
    component.clickOnAButtonActionEvent.subscribe(value => taps.push(['step', value]));
    component.secondaryBottomBtnClicked.subscribe(value => taps.push(['secondary', value]));
    component.primaryBottomBtnClicked.subscribe(value => taps.push(['primary', value]));
    component.tertiaryBottomBtnClicked.subscribe(value => taps.push(['tertiary', value]));
    page.find(':is(app-timeline, ion-footer) :is(button, ion-button)').forEach(button => button.click());
    expect(page.enabledButtons()).toEqual(['Appeler', 'Envoyer', 'Plus tard']);
    expect(taps).toEqual([
      ['step', step],
      ['step', step],
      ['secondary', undefined],
      ['primary', send],
      ['tertiary', undefined],
    ]);
  });

  it.each([
    [0, 0],
    [1, 0],
    [2, 1],
  ])('gives %i contact cards %i separator lines', (cards, lines) => {
    const contactBlocks = Array.from({ length: cards }, () => ({ text: 'Un conseiller' }));
    const page = new TestTemplate(TimelineTemplateComponent, { timelineTemplateData: { contactBlocks } });
    expect(page.find('app-ct-contact-us')).toHaveLength(cards);
    expect(page.find('hr')).toHaveLength(lines);
  });
});
