import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonInput } from '@ionic/angular/standalone';
import { InputMasks } from './input-masks';
import { type Mask, maskText } from './mask';
import { MaskedInputDirective } from './masked-input-directive';

const DIGIT = /\d/;
const NISS_MASK: Mask = [...'dd.dd.dd-ddd.dd'].map(position => (position === 'd' ? DIGIT : position));

describe('maskText', () => {
  it.each([
    ['85031500293', NISS_MASK, '85.03.15-002.93'],
    ['85.03.15-002.93', NISS_MASK, '85.03.15-002.93'],
    ['85x', NISS_MASK, '85.'],
    ['x'.repeat(14) + '85', NISS_MASK, '8'],
    ['1', [DIGIT, ')'], '1'],
    ['12', [DIGIT, ')'], '1)'],
    [' 0a4+7 9', InputMasks.PHONE_MASK, '047 9'],
    ['be68 5390', InputMasks.BANK_ACCOUNT_MASK, 'be68 5390'],
    ['IBAN: BE68 5390', InputMasks.BANK_ACCOUNT_MASK, 'IBAN BE68 5390'],
    ['be68 5390', InputMasks.BANK_ACCOUNT_MASK_NO_SPACES, 'be685390'],
    ['GE1BA BE-BB', InputMasks.BIC_SWIFT_MASK, 'GEBA BEBB'],
  ])('%s', (text, mask, expected) => {
    expect(maskText(text, mask)).toBe(expected);
  });
});

@Component({
  imports: [IonInput, MaskedInputDirective],
  template: `
    <input [appTextMask]="mask" (maskSanitized)="changes.push($any($event).detail)" />
    <ion-input label="NISS" [appTextMask]="mask" />
  `,
})
class Form {
  readonly mask = NISS_MASK;
  readonly changes: unknown[] = [];
}

describe('MaskedInputDirective', () => {
  const createForm = () => {
    const fixture = TestBed.createComponent(Form);
    fixture.autoDetectChanges();
    return fixture;
  };
  const release = (field: HTMLInputElement, value: string, key: string, caret = value.length) => {
    field.value = value;
    field.setSelectionRange(caret, caret);
    field.dispatchEvent(new KeyboardEvent('keyup', { key, bubbles: true }));
    return field.value;
  };

  it('rewrites the text, keeps the caret where it was and tells the form', () => {
    const { nativeElement, componentInstance } = createForm();
    const field: HTMLInputElement = nativeElement.querySelector('input');
    expect(release(field, '8x503', 'x', 2)).toBe('85.03');
    expect(field.selectionStart).toBe(2);
    expect(componentInstance.changes).toEqual([{ value: '85.03', originalValue: '8x503' }]);
  });

  it.each([
    ['a deleted separator takes the digit before it along', '85', 'Backspace', 2, '8'],
    ['a deletion further to the front leaves the end alone', '85.03', 'Delete', 0, '85.03'],
    ['any other key deletes nothing', '85', '5', 2, '85'],
  ])('%s', (_case, value, key, caret, expected) => {
    expect(release(createForm().nativeElement.querySelector('input'), value, key, caret)).toBe(expected);
  });

  it('keeps a selection when there is nothing to rewrite', () => {
    const field: HTMLInputElement = createForm().nativeElement.querySelector('input');
    field.value = '85.03';
    field.select();
    field.dispatchEvent(new KeyboardEvent('keyup', { key: 'a', ctrlKey: true }));
    expect([field.selectionStart, field.selectionEnd]).toEqual([0, 5]);
  });

  it('works on the native input inside an ion-input', async () => {
    const host: HTMLIonInputElement = createForm().nativeElement.querySelector('ion-input');
    const field = await host.getInputElement();
    field.value = '8503';
    field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
    expect([field.value, host.value]).toEqual(['85.03', '85.03']);
  });
});
