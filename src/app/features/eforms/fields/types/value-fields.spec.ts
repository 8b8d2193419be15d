/*
 * Checks the value fields through a real form: each test builds one with a single field, acts on
 * it as a member or a script would, and compares the screen with the model. The two are compared
 * together because they may differ on purpose, as with an amount shown as "12,5" and stored as
 * "12.5". One group runs over several types of field and takes each answer back at once, to see
 * that the screen follows the control.
 */
import { getDebugNode } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { TestForm } from '@testing/test-form';
import type { FileUploadComponent } from '../../components/file-upload/file-upload-component';
import { UploadTaskState } from '../../components/file-upload/upload-task';

/**
 * The field has the key "a", under which the tests read the model. `rest` is spread last, so it
 * can add validators or hooks and would win over the other settings.
 */
const show = (type: string, props: object = {}, value?: unknown, rest: FormlyFieldConfig = {}) =>
  new TestForm([{ type, key: 'a', props, ...rest }], { a: value });

describe('the value fields of a form', () => {
  TestForm.use();

  describe('amount', () => {
    // The columns are the keys, the props, the text shown after leaving the box and the text
    // stored. A dot before three digits groups thousands in "1.250" but not in "0.125", while the
    // comma in "12,345" starts the decimals, of which two stay. A text that cannot be read as one
    // amount, such as "12 50", leaves box and model empty. The zero is shown but stored as the
    // empty text.
    it.each([
      ['12,5', {}, '12,5', '12.5'],
      ['12.50', {}, '12.50', '12.5'],
      ['12,345', {}, '12,34', '12.34'],
      ['1 250,50', {}, '1250,50', '1250.5'],
      ['1.250,50', {}, '1250,50', '1250.5'],
      ['1,250.50', {}, '1250.50', '1250.5'],
      ["1'250,50", {}, '1250,50', '1250.5'],
      ['1\u202f250,50\u00a0€', {}, '1250,50', '1250.5'],
      ['1.250', {}, '1250', '1250'],
      ['1.234.567', {}, '1234567', '1234567'],
      ['0.125', {}, '0.12', '0.12'],
      ['€ 12', {}, '12', '12'],
      ['EUR 50,-', {}, '50', '50'],
      ['12€50', {}, '12,50', '12.5'],
      ['-12,50', {}, '-12,50', '-12.5'],
      ['12 50', {}, '', ''],
      ['12.50.5', {}, '', ''],
      ['12345678901234567', {}, '', ''],
      ['0,29', {}, '0,29', '0.29'],
      ['0', {}, '0', ''],
      ['150', { max: 100 }, '100', '100'],
      ['1.2345', { max: 100 }, '1.23', '1.23'], // "1.234" is above the maximum
      ['15', { min: 10 }, '15', '15'],
      ['5', { min: 10 }, '10', '10'],
      ['12e', {}, '12', '12'],
    ])('typed as %s with %j shows %s and stores "%s"', (keys, props, shown, stored) => {
      // The limits must wait until the box is left, at least the lower one: the 1 of "15" is
      // itself below the minimum of 10, and raising it at once would spoil the next key.
      const form = show('amount', props, '');
      form.type(keys);
      form.leave();
      expect([form.box.value, form.model['a']]).toEqual([shown, stored]);
    });

    // At four decimals 12.349999 becomes 12.3500 and so 12.35. Cutting it at two decimals straight
    // away would give 12.34.
    it('rounds a pasted amount at the fourth decimal, and is emptied by its cross', () => {
      const form = show('amount');
      form.paste('12.349999');
      form.leave();
      expect([form.box.value, form.model['a']]).toEqual(['12.35', '12.35']);
      form.tap('Effacer');
      expect([form.box.value, form.model['a']]).toEqual(['', '']);
    });

    // A model needs the decimal point: "12,5" is no number for `readAmount`, and true is neither
    // number nor text, so both leave the box empty.
    it.each([
      [12.5, '12.5'],
      ['12.5', '12.5'],
      ['12,5', ''],
      [3.125, '3.12'],
      [true, ''],
    ])('shows the model value %j as "%s"', (value, shown) => expect(show('amount', {}, value).box.value).toBe(shown));
  });

  describe('date', () => {
    // An incomplete text, or a day that doesn't exist such as 31 April, keeps the earlier day in
    // the model and shows the message. 29 February passes because 2024 is a leap year. The minimum
    // of 2025 doesn't stop a typed day in 2024 from being stored.
    it.each([
      ['15052024', '15/05/2024', '15/05/2024', []],
      ['5/3/2024', '05/03/2024', '05/03/2024', []],
      ['1505', '15/05', '01/01/2020', ['Date invalide (jj/mm/aaaa).']],
      ['31042024', '31/04/2024', '01/01/2020', ['Date invalide (jj/mm/aaaa).']],
      ['29022024', '29/02/2024', '29/02/2024', []],
    ])('typed as %s over an earlier day shows %s and holds %s', (keys, shown, stored, messages) => {
      const form = show('datetime', { minDate: '01/01/2025' }, '01/01/2020');
      // The paste replaces the earlier day with the first key, and the other keys are typed behind
      // it.
      form.paste(keys[0]);
      form.type(keys.slice(1));
      expect([form.box.value, form.model['a'], form.texts('.C05AO')]).toEqual([shown, stored, messages]);
    });

    // While typing the earlier day is kept, but leaving the box stores the empty text. The
    // unreadable text stays visible, and the form stays invalid until it is cleared.
    it('forgets the earlier day when the box is left with a text that is no day, and asks for a correction', () => {
      const form = show('datetime', {}, '01/01/2020');
      form.paste('01/01/24');
      form.leave();
      expect([form.box.value, form.model['a'], form.host.form.valid]).toEqual(['01/01/24', '', false]);
      form.tap('Effacer');
      expect(form.host.form.valid).toBe(true);

      form.paste('01/01/24');
      expect(form.host.form.valid).toBe(false);
      // The summary, say, takes the place of the box.
      TestBed.resetTestingModule();
      // The reset destroys the component but not the form. `ngOnDestroy` has the control judged
      // again, which drops the error that nobody could correct any more.
      expect(form.host.form.valid).toBe(true);
    });

    it('completes the numbers of a pasted day', () => {
      const form = show('datetime');
      form.paste('5/3/2024');
      expect(form.model['a']).toBe('05/03/2024');
    });

    it('stores the empty text for an emptied box', () => {
      // `readDay` adds the zeros to the lone digits, so "1/2/2020" is shown as 01/02/2020.
      const form = show('datetime', {}, '1/2/2020');
      expect(form.box.value).toBe('01/02/2020');
      form.paste('');
      expect(form.model['a']).toBe('');
    });

    // The bound must stay 15 May: a detour through another time zone could make it the 14th. The
    // mock resolves at once, so no modal opens. `toEqual` ignores the `dateMax` that is undefined.
    it('gives the calendar the bounds of the field as those very days', () => {
      const open = vi.spyOn(TestBed.inject(MultiModalBaseService), 'openStepAndWait').mockResolvedValue(undefined);
      show('datetime', { minDate: '15/05/2024' }).tap('Choisir dans le calendrier');
      expect(open.mock.calls[0][0].componentProps).toEqual({
        dateTimeData: { dateMin: '2024-05-15', doneText: 'Confirmer', cancelText: 'Annuler' },
      });
    });
  });

  describe('text', () => {
    const IBAN = { validators: { validation: ['iban'] } };

    // The box shows groups of four, the model holds the same characters without blanks. The form
    // must not become dirty, as the member has done nothing yet.
    it('cleans an IBAN of the model at once, without counting that as a change', () => {
      const form = show('input', {}, '(IBAN) be68 5390-0754 7034', IBAN);
      expect([form.box.value, form.model['a']]).toEqual(['BE68 5390 0754 7034', 'BE68539007547034']);
      expect(form.host.form.dirty).toBe(false);
    });

    // The error already shows during typing, but the text is not touched, so the caret has no
    // reason to jump. On leaving, the dash and the é go and the letters become capitals.
    it('leaves an IBAN alone while it is typed, and cleans it when the box is left', () => {
      const form = show('input', {}, '', IBAN);
      form.type('be68-é539');
      expect([form.box.value, form.texts('[role=alert]')]).toEqual(['be68-é539', ['IBAN invalide.']]);
      form.leave();
      expect([form.box.value, form.model['a']]).toEqual(['BE68 539', 'BE68539']);
    });

    it.each(['input', 'textarea'])('stores the capitals of a forced %s at once', type => {
      const form = show(type, { forceUppercase: true });
      form.type('été');
      expect([form.box.value, form.model['a']]).toEqual(['ÉTÉ', 'ÉTÉ']);
    });

    // Replacing the text between `compositionstart` and `compositionend` would disturb the word
    // that the keyboard is still putting together.
    it('waits with the capitals until the keyboard has composed the word', () => {
      const form = show('input', { forceUppercase: true });
      form.send(new CompositionEvent('compositionstart'));
      form.type('été');
      expect(form.box.value).toBe('été');
      form.send(new CompositionEvent('compositionend'));
      expect([form.box.value, form.model['a']]).toEqual(['ÉTÉ', 'ÉTÉ']);
    });

    // The capital of ß is SS, so "haß" with three characters becomes "HASS" with four, and the
    // caret has to move from 3 to 4.
    it('keeps the caret behind the typed letter when its capital is longer', () => {
      const form = show('input', { forceUppercase: true });
      form.paste('haß 5');
      form.box.setSelectionRange(3, 3);
      form.press('ß');
      expect([form.box.value, form.box.selectionStart]).toEqual(['HASS 5', 4]);
    });

    // With `emitEvent: false` the control announces nothing through `valueChanges`, yet the box
    // must show "y". The second "x" equals the first pasted text and must be stored all the same,
    // because "y" came in between.
    it('stores what it shows, also after a script has set the text without an event', async () => {
      const form = show('input');
      form.paste('x');
      form.host.form.get<string>('a')!.setValue('y', { emitEvent: false });
      // Gives work queued as a microtask its turn before the box is read.
      await Promise.resolve();
      expect([form.box.value, form.model['a']]).toEqual(['y', 'y']);
      form.paste('x');
      await Promise.resolve();
      expect(form.model['a']).toBe('x');
    });

    it('stores a textarea at each key', () => {
      const form = show('textarea');
      form.type('ok');
      expect([form.model['a'], form.host.form.dirty]).toEqual(['ok', true]);
    });
  });

  describe('choices', () => {
    // Chosen for their edges: 0 and false are falsy but real answers, "1" is a text and not the
    // number, and the last option has no label.
    const options = [
      { value: 0, label: 'Abc' },
      { value: '1', label: 'Tabac' },
      { value: false, label: 'A b' },
      { value: 2, label: '' },
    ];

    // The number 1 doesn't match the option "1", so the box starts empty. "ab" is found in Abc and
    // Tabac whatever the case, but not in "A b" with its blank. The chosen 0 must be stored
    // although it is falsy.
    it('lists the labelled options that contain the typed text, and Enter takes the first', () => {
      const form = show('select', { options }, 1);
      expect(form.box.value).toBe('');
      form.type('ab');
      expect(form.texts('[role=option]')).toEqual(['Abc', 'Tabac']);
      form.press('Enter');
      expect([form.box.value, form.model['a'], form.texts('[role=option]')]).toEqual(['Abc', 0, []]);
    });

    // Leaving with "zzz" brings back the label of the stored answer, and the form stays untouched
    // by it. A highlighted option counts as chosen on leaving, even with the value false.
    it('drops a text that chose nothing, but takes what the arrow keys have highlighted', () => {
      const form = show('select', { options }, '1');
      form.paste('zzz');
      form.leave();
      expect([form.box.value, form.host.form.dirty]).toEqual(['Tabac', false]);

      form.box.focus();
      form.press('ArrowDown', 'ArrowDown');
      form.leave();
      expect([form.box.value, form.model['a']]).toEqual(['A b', false]);
      form.tap('Effacer');
      // `toEqual` treats an absent key and an undefined value alike, so this asks only that no
      // answer is left.
      expect([form.box.value, form.model]).toEqual(['', {}]);
    });

    // The props first hold a text in place of a list, which must not break the drawing. The option
    // without a label is not listed.
    it('lists options that a script gives later', () => {
      const form = show('select', { options: 'none yet' });
      form.host.fields[0].props!.options = options;
      form.box.focus();
      form.refresh();
      expect(form.texts('[role=option]')).toEqual(['Abc', 'Tabac', 'A b']);
    });

    // The array remains the same object, so a comparison by reference would see no change. The
    // selector at the end covers both types: a select draws elements with the role option, a radio
    // draws `app-choice`.
    it.each(['select', 'radio'])('shows the options of a %s that a script changes in place', type => {
      const ownOptions = [{ value: 1, label: 'Un' }];
      const form = show(type, { options: ownOptions });
      ownOptions[0].label = 'Premier';
      ownOptions.push({ value: 2, label: 'Deux' });
      form.host.form.markAllAsTouched();
      form.box.focus();
      form.refresh();
      expect(form.texts('[role=option], app-choice')).toEqual(['Premier', 'Deux']);
    });

    // Only the third option is marked, as 0 and false are not strictly equal. Unlike the select,
    // the radio group also draws the option without a label, which makes four inputs.
    it('marks the radio option whose value is strictly the same, and stores a tapped one', () => {
      const form = show('radio', { options }, false);
      expect(form.find<HTMLInputElement>('input').map(({ checked }) => checked)).toEqual([false, false, true, false]);
      form.find('input')[0].click();
      expect(form.model['a']).toBe(0);
    });

    // A hook in the definition must not keep the start value from being set. The form becomes
    // dirty, since false is stored like an answer.
    it('starts a checkbox that holds the empty text as false, also beside a hook of the definition', () => {
      const form = show('checkbox', {}, '', { hooks: { onInit: () => undefined } });
      expect([form.model['a'], form.host.form.dirty]).toEqual([false, true]);
    });
  });

  // Angular writes a binding only when its value differs from the last one it wrote. An answer
  // that is set back before the next refresh looks unchanged, so the screen could keep what the
  // member chose. Without an event the control doesn't announce the return either, which is why
  // both ways are run.
  describe.each([true, false])('an answer that a script takes back at once (with an event: %s)', emitEvent => {
    const options = [
      { value: 'a', label: 'Un' },
      { value: 'b', label: 'Deux' },
    ];
    const checked = (form: TestForm) => form.find<HTMLInputElement>('input').map(input => input.checked);
    const toggleOf = (form: TestForm) => form.find<HTMLElement & { checked: boolean }>('ion-toggle')[0];
    const text = (form: TestForm) => form.box.value;

    // Each row holds the type, the props, the value at the start, what the member does, how the
    // screen is read, and what it must show in the end.
    it.each<[string, object, unknown, (form: TestForm) => void, (form: TestForm) => unknown, unknown]>([
      ['radio', { options }, 'a', form => form.find('input')[1].click(), checked, [true, false]],
      ['select', { options }, 'a', form => (form.paste('deux'), form.press('Enter')), text, 'Un'],
      ['datetime', {}, '01/01/2020', form => form.paste('15/05/2024'), text, '01/01/2020'],
      ['amount', {}, '10', form => form.type('5'), text, '10'],
      ['textarea', {}, 'ok', form => form.type('!'), text, 'ok'],
      [
        'checkbox',
        {},
        false,
        form => {
          // Done by hand as a tap would do it: the property is what the screen shows, and the
          // event is what the field listens to.
          toggleOf(form).checked = true;
          toggleOf(form).dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
        },
        form => toggleOf(form).checked,
        false,
      ],
    ])('leaves the screen of the field "%s"', async (type, props, value, answer, shown, expected) => {
      const form = show(type, props, value);
      const control = form.host.form.get<string>('a')!;
      const answers: unknown[] = [];
      control.valueChanges.subscribe(given => {
        // The check ends the loop: setting the old value with an event calls this subscriber
        // again, and that call must do nothing.
        if (given !== value) {
          answers.push(given);
          control.setValue(value, { emitEvent });
        }
      });
      answer(form);
      await Promise.resolve();
      form.refresh();
      // The one recorded answer proves that the field did pass on the change, so the old value on
      // the screen comes from the return and not from a tap without effect.
      expect([answers.length, form.model['a'], shown(form)]).toEqual([1, value, expected]);
    });
  });

  describe('upload', () => {
    const item = (name: string, ...ids: string[]) => ({
      uploadReferences: ids.map(uploadId => ({ fileReference: 'r', uploadId })),
      name,
      sizeInBytes: 1,
    });

    // Both files share the upload id "1", so one common id is not enough to take them for the same
    // file. The first name looks like a date and must come back unchanged. Removing the last file
    // leaves the empty text.
    it('lists the recorded files, and removes the very one that is deleted', () => {
      const value = {
        definitionId: 'd',
        userId: 'u',
        uploadedItems: [item('2024-05-15', '1', '2'), item('b', '1', '3')],
      };
      const form = show('fileUpload', {}, JSON.stringify(value));
      form.tap('Supprimer b');
      expect(form.model['a']).toBe(JSON.stringify({ ...value, uploadedItems: [item('2024-05-15', '1', '2')] }));
      form.tap('Supprimer 2024-05-15');
      expect(form.model['a']).toBe('');
    });

    // After the removal the model holds only b, and then the script sets a. The list must show the
    // new value, not what remained from its own removal.
    it('follows a value that a cancelled change sets back', () => {
      const textOf = (...names: string[]) => JSON.stringify({ uploadedItems: names.map(name => item(name, name)) });
      const form = show('fileUpload', {}, textOf('a', 'b'));
      form.tap('Supprimer a');
      form.host.form.get<string>('a')!.setValue(textOf('a'));
      form.refresh();
      expect(form.texts('li .name')).toEqual(['a']);
    });

    // The field reads the member once, when it is created, so the second mocked member comes too
    // late to be named in the value.
    it('names the member of its form when a file arrives after the member has gone on to another one', () => {
      const selected = vi.spyOn(TestBed.inject(CurrentUserService), 'getSelectedMember');
      selected.mockReturnValue({ userId: 'Chloé' } as MemberData);
      const form = show('fileUpload');
      selected.mockReturnValue({ userId: 'Anne' } as MemberData);
      const list: FileUploadComponent = getDebugNode(form.find('app-file-upload')[0])!.componentInstance;
      // Calls the function that the field has handed to the list, as a finished upload would. The
      // empty `uploadResult` is an array and therefore truthy, so the file is recorded.
      list.fileUploaded()!({ state: UploadTaskState.PROCESSED, name: 'a', sizeInBytes: 1, uploadResult: [] });
      expect(JSON.parse(form.model['a'])).toMatchObject({ userId: 'Chloé' });
    });

    // One value cannot be parsed, the other can but lists null in place of a file. Neither may
    // stop the field from being drawn.
    it.each(['no JSON', '{"uploadedItems":[null]}'])('starts empty with the value %s', value => {
      expect(show('fileUpload', {}, value).find('li')).toEqual([]);
    });
  });
});
