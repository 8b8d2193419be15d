import { TestTemplate } from '@testing/test-template';
import { ValidationTemplateComponent } from './validation-template-component';

it('ValidationTemplateComponent blocks taps on a disabled button, but not on a loading one', () => {
  const validationData = {
    primaryBottomBtnContent: 'A',
    primaryBottomBtnContentIsLoading: true,
    secondaryBottomBtnContent: 'B',
    secondaryBottomBtnContentIsDisabled: true,
  };
  const page = new TestTemplate(ValidationTemplateComponent, { validationData });
  const tapped = vi.fn();
  page.component.primaryBottomButtonClickedEvent.subscribe(tapped);
  expect(page.enabledButtons()).toEqual(['A']);
  page.find('ion-button')[1].click();
  expect(tapped).toHaveBeenCalledTimes(1);
});
