/*
 * Renders small field definitions in a `TestForm` and judges the wrappers from outside: by the
 * texts and links on the page, by which boxes are locked, and by the model and state of the form.
 * Most tests build a form, act on it by tapping or pasting, and refresh where something changed
 * behind the page's back. Services from `TestBed` stand in for the scripts and settings that act
 * on a form from elsewhere, so spies and section settings must be in place before the step that
 * uses them. The sub-section tests share one configuration and one builder, and the last test asks
 * the field tree directly.
 */
import { TestBed } from '@angular/core/testing';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { ButtonAction } from '@core/model/app/button-action';
import { catchLinkTaps } from '@core/device/catch-link-taps';
import { MobileAnalyticsService } from '@shell/analytics/mobile-analytics-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { ignoreSecondTaps } from '@shell/page/ignore-second-taps';
import { TestForm } from '@testing/test-form';
import { EformsFileUploadComponentService } from '../../components/file-upload/eforms-file-upload-component-service';
import { EFormsCoreService } from '../../data/e-forms-core-service';
import { FormFieldTreeService } from '../form-field-tree-service';
import { toHelpItems } from '../help-modal';

/**
 * `rest` is spread last, so a case may override even the type or the key.
 */
const input = (key: string, rest: FormlyFieldConfig = {}): FormlyFieldConfig => ({ type: 'input', key, ...rest });

describe('the wrappers of a form', () => {
  TestForm.use();

  describe('messages', () => {
    const required = { props: { required: true }, validation: { messages: { required: 'SHARED.NO' } } };
    const throwing = () => {
      throw new Error('script');
    };

    // Each row gives the case, the field's own settings, whether this is the first visit, and the
    // messages expected in order. On a first visit only the complaint about the empty field is
    // held back; with a second error both show.
    it.each<[string, FormlyFieldConfig, boolean, string[]]>([
      ['an empty required field at the first visit', required, true, []],
      ['the same field later', required, false, ['Non']],
      ['a required field without a message', { props: { required: true } }, false, []],
      [
        'another error at the first visit',
        { ...required, validators: { own: { expression: () => false, message: 'Faux' } } },
        true,
        ['Non', 'Faux'],
      ],
      [
        'a message function',
        {
          props: { required: true },
          validation: { messages: { required: (field, control) => `${field.key} ${Reflect.get(control, 'status')}` } },
        },
        false,
        ['a INVALID'],
      ],
      [
        'a message function that throws',
        { props: { required: true }, validation: { messages: { required: throwing } } },
        false,
        [],
      ],
    ])('of %s', (_case, rest, isFirstVisit, messages) => {
      // The props are copied because `required` serves several rows, and what one form writes into
      // them would reach the next.
      const form = new TestForm([input('a', { ...rest, props: { ...rest.props } })]);
      form.host.options.formState.hideEmptyRequiredFieldMesssage = isFirstVisit;
      form.refresh();
      expect(form.texts('[role=alert]')).toEqual(messages);
      // The mark on the box follows the visit alone, not the messages: a field whose message
      // function throws shows no text and is still marked invalid.
      expect(form.box.hasAttribute('aria-invalid')).toBe(!isFirstVisit);
    });

    // Both values break a bound: 1 is below 10, and 9999 is above 2500.5. The texts are read once
    // before the box is left and once after it has the focus again, so the second reading proves
    // that returning to the box does not clear the message.
    it('name the bounds of a number only when its box is left, and then until it is corrected', () => {
      const form = new TestForm([input('a', { props: { min: 10, max: 2500.5 } })]);
      const messages = ['1', '9999'].map(text => {
        form.paste(text);
        const whileTyping = form.texts('[role=alert]');
        form.leave();
        form.box.focus();
        form.refresh();
        return [whileTyping, form.texts('[role=alert]')];
      });
      expect(messages).toEqual([
        [[], ['Indiquez 10 au minimum.']],
        [[], ['Indiquez 2500,5 au maximum.']],
      ]);
    });
  });

  it('shows only the children that carry the id of the current section', () => {
    const child = (id: string | undefined, label: string, hide = false) => ({
      wrappers: ['eFormsText'],
      hide,
      props: { id, label },
    });
    // The section is chosen before the form is built. With "B" current, "a" belongs to another
    // section, "c" has no id and "b2" is hidden, which leaves "b1" and "b3".
    TestBed.inject(EFormsCoreService).setUseSections(true);
    TestBed.inject(EFormsCoreService).setCurrentSectionId('B');
    const fieldGroup = [
      child('A', 'a'),
      child('B', 'b1'),
      child(undefined, 'c'),
      child('B', 'b2', true),
      child('B', 'b3'),
    ];
    expect(new TestForm([{ type: 'eFormsSection', fieldGroup }]).texts('p')).toEqual(['b1', 'b3']);
  });

  it.each(['eFormsText', 'eFormsLink', 'eFormsTitleDocument'])('%s shows nothing of what it wraps', wrapper => {
    expect(new TestForm([input('a', { wrappers: [wrapper] })]).find('input')).toEqual([]);
  });

  // An http address is opened as https, and one with another scheme is not opened at all. The tap
  // is tracked in both cases, with the address as the definition gives it.
  it.each([
    ['http://velora.example/a', [['https://velora.example/a', '_blank', 'noopener']]],
    ['javascript:alert(1)', []],
  ])('a link to %s opens %j', (url, opened) => {
    // Returning null keeps the test from opening a real window, and `mockClear` drops the calls of
    // the row before.
    const open = vi.spyOn(window, 'open').mockClear().mockReturnValue(null);
    const sendEvent = vi.spyOn(TestBed.inject(MobileAnalyticsService), 'sendEvent');
    catchLinkTaps(document);
    new TestForm([{ wrappers: ['eFormsLink'], props: { url, label: 'Lire' } }]).tap('Lire');
    expect(open.mock.calls).toEqual(opened);
    const values = sendEvent.mock.calls[0][0]?.map(item => item.value);
    expect(values).toEqual(['EForms', 'EForms details', 'Find out', 'Lire', 'Link', url]);
  });

  // The broken section, the http image and the number are skipped without spoiling their
  // neighbours. Without `hasSections` the section's text stays plain text, and anything but a list
  // gives no items.
  it('turns help texts into items, and skips what cannot or must not be shown', () => {
    const section = 'section::{"label":"2024-05-15","pictogram":"info"}';
    const texts = ['Texte', 'img::https://a.example/b.png', 'img::http://a.example/b.png', 'section::{', section, 7];
    expect(toHelpItems(texts, { hasSections: true })).toEqual([
      { type: 'Text', value: 'Texte' },
      { type: 'Image', value: 'https://a.example/b.png' },
      { type: 'Section', value: { label: '2024-05-15', pictogram: './assets/icons/icon_info_accent.svg' } },
    ]);
    expect(toHelpItems([section])).toEqual([{ type: 'Text', value: section }]);
    expect(toHelpItems('Texte')).toEqual([]);
  });

  describe('a sub-section', () => {
    const config = {
      isDeletionEnabled: true,
      deletionModelKey: 'ef.state',
      deletionModelValue: 'D',
      deletedMessage: 'Supprimé',
    };

    // `ef.state` lies beside the sub-section, not in it, so a deletion has to reach it through the
    // parent. The name is filled in by default, so nothing is missing unless a case empties it
    // through `ef`.
    function show(props: object, ef: object = {}): TestForm {
      const fieldGroup = [
        input('ef.name', { props: { required: true } }),
        input('ef.extra', { hide: true, resetOnHide: false }),
      ];
      return new TestForm(
        [
          { wrappers: ['eFormsSubSection'], props: { label: 'Bloc', ...props }, fieldGroup },
          input('ef.state', { hide: true, resetOnHide: false }),
        ],
        { ef: { name: 'Anne', ...ef } },
      );
    }

    // The links come from one configuration only. A sub-section that is both prefilled and
    // deletable uses the prefilled one, so with `deletableConfig` alone it offers no deletion. A
    // deletion value of 0 never counts as deleted, so "Supprimer" remains although the state is 0
    // too.
    it.each<[object, object, string[], boolean]>([
      [{ isPrefilled: true }, {}, ['Modifier'], true],
      [{ isPrefilled: true, prefilledRenderingConfig: config }, {}, ['Modifier', 'Supprimer'], true],
      [{ isPrefilled: true, prefilledRenderingConfig: config }, { state: 'D' }, [], true],
      [{ isPrefilled: true, isDeletable: true, deletableConfig: config }, {}, ['Modifier'], true],
      [
        { isDeletable: true, deletableConfig: { ...config, deletionModelValue: 0 } },
        { state: 0 },
        ['Supprimer'],
        false,
      ],
      [
        { isDeletable: true, deletableConfig: { ...config, isCancelDeletionEnabled: true } },
        { state: 'D' },
        ['Annuler la suppression'],
        false,
      ],
      [{ pictogram: 'unknown' }, {}, [], false],
    ])('with %j and %j offers %j', (props, ef, links, isLocked) => {
      const form = show(props, ef);
      expect([form.texts('.links button'), form.box.disabled]).toEqual([links, isLocked]);
      expect(form.find('img[src*=unknown]')).toEqual([]);
    });

    it('cancels only for the fields that were visible', () => {
      const form = show({ isPrefilled: true });
      form.tap('Modifier');
      form.paste('Léa');
      // This field is hidden when "Modifier" takes its snapshot, so cancelling brings back the old
      // name but leaves "kept" alone.
      TestBed.inject(FormFieldTreeService).updateField(form.host.fields[0], 'ef.extra', 'kept');
      form.tap('Annuler');
      expect(form.model['ef']).toEqual({ name: 'Anne', extra: 'kept' });
    });

    // A deleted panel has no active fields, so its empty name is locked with the rest and no
    // longer makes the form invalid. The second row overrides `isPrefilled`, which leaves its
    // fields editable from the start.
    it.each<[string, object, object, boolean]>([
      ['lacks a required answer', {}, { name: null }, true],
      ['can be deleted and lacks one', { isPrefilled: false, isDeletable: true }, { name: '' }, true],
      ['has every answer', {}, {}, false],
      ['is deleted', { prefilledRenderingConfig: config }, { name: '', state: 'D' }, false],
    ])('unfolds and asks when it %s', (_case, props, ef, asks) => {
      const form = show({ isPrefilled: true, ...props }, ef);
      expect([form.find('.panel')[0].hidden, form.box.disabled, form.host.form.invalid]).toEqual([!asks, !asks, asks]);
    });

    it('never locks in an answer that is missing', () => {
      const form = show({ isPrefilled: true });
      const [name] = form.host.fields[0].fieldGroup!;
      form.tap('Modifier');
      form.paste('');
      // Saving goes through, because an empty answer is not a wrong one, but the lock leaves out
      // what is missing. The panel is then in its locked state with an open box, which is why
      // "Modifier" can be tapped again below.
      form.tap('Enregistrer');
      expect([form.box.disabled, form.host.form.invalid]).toEqual([false, true]);

      form.paste('Léa');
      form.tap('Modifier');
      form.tap('Enregistrer');
      expect([form.box.disabled, form.host.form.disabled]).toEqual([true, true]);
      // Here the answer disappears while the panel is locked, without any tap. The check at the
      // next refresh finds it newly missing and unlocks it.
      TestBed.inject(FormFieldTreeService).updateField(name, 'ef.name', '');
      form.refresh();
      expect([form.box.disabled, form.host.form.invalid]).toEqual([false, true]);
    });

    // The same condition sits on the answer, on the group around it or on the whole panel, under
    // the newer and the older Formly names, since the lookup of conditions has to find both.
    it.each([
      ['answer', 'expressions', 'props.disabled'],
      ['answer', 'expressionProperties', 'templateOptions.disabled'],
      ['group', 'expressions', 'props.disabled'],
      ['group', 'expressionProperties', 'templateOptions.disabled'],
      ['panel', 'expressions', 'props.disabled'],
    ])('asks for a missing answer only while the definition asks for it: %s, %s', (owner, member, name) => {
      // At the start `partner` is missing and therefore open, while `since` is answered and
      // therefore locked.
      const model = { isCouple: 'O', ef: { rank: '1', couple: { since: '2020' } } };
      const condition = { [member]: { [name]: () => model.isCouple !== 'O' } };
      const partner = input('partner', { props: { required: true }, ...(owner === 'answer' && condition) });
      const couple = { key: 'couple', fieldGroup: [partner, input('since')], ...(owner === 'group' && condition) };
      const fieldGroup = [couple, input('rank', { props: { required: true } })];
      const panel = { key: 'ef', wrappers: ['eFormsSubSection'], props: { isPrefilled: true }, fieldGroup };
      const form = new TestForm([{ ...panel, ...(owner === 'panel' && condition) }, input('isCouple')], model);
      const [partnerBox, sinceBox, , isCoupleBox] = form.find<HTMLInputElement>('input');
      expect([partnerBox.disabled, sinceBox.disabled]).toEqual([false, true]);
      const answer = (text: string) => {
        form.paste(text, isCoupleBox);
        return [partnerBox.disabled, form.host.form.valid];
      };
      // With "N" the condition switches `partner` off, and a disabled control does not count, so
      // the form is valid though the answer is still missing.
      expect(answer('N')).toEqual([true, true]);
      // The panel unlocks another field meanwhile.
      TestBed.inject(FormFieldTreeService).updateField(form.host.fields[0], 'rank', '');
      expect(answer('O')).toEqual([false, false]);
      // Cancelling locks the panel again, and that step first opens what is missing. Only asking
      // the condition once more, with "N" in force, keeps `partner` disabled.
      answer('N');
      form.tap('Modifier');
      form.tap('Annuler');
      expect(partnerBox.disabled).toBe(true);
    });

    // `age` has no value and starts open, until the script's lock closes it. Emptying `rank` then
    // opens the group `person` as well, so `name` must be locked again, and `age` stays shut
    // because it was already missing before.
    it('unlocks only the answer that becomes missing', () => {
      const [age, name, rank] = ['age', 'name', 'rank'].map(key => input(key, { props: { required: true } }));
      rank.expressions = { 'props.disabled': () => false };
      const fieldGroup = [age, { key: 'person', fieldGroup: [name, rank] }];
      const panel = { wrappers: ['eFormsSubSection'], props: { isPrefilled: true }, fieldGroup };
      const form = new TestForm([panel], { person: { name: 'Anne', rank: '1' } });
      // As a script of the form does.
      age.props!.disabled = true;
      form.refresh();
      TestBed.inject(FormFieldTreeService).updateField(form.host.fields[0], 'rank', '');
      form.refresh();
      expect(form.find<HTMLInputElement>('input').map(box => box.disabled)).toEqual([true, true, false]);
    });

    // After the first click other links take the place of "Modifier", and the button is looked up
    // anew each time. A second click that got through would save or cancel, and both lock the
    // fields again.
    it('stays unlocked after a double tap on "Modifier"', () => {
      ignoreSecondTaps(document);
      const form = show({ isPrefilled: true });
      for (const detail of [1, 2]) {
        form.send(new MouseEvent('click', { detail, bubbles: true }), form.find('.links button')[0]);
      }
      expect(form.box.disabled).toBe(false);
    });

    it('cannot be cancelled while a file is on its way', () => {
      const form = show({ isPrefilled: true });
      form.tap('Modifier');
      TestBed.inject(EformsFileUploadComponentService).setListIsUploading({ loseAwaitedFiles: vi.fn() }, true);
      form.box.focus();
      form.refresh();
      form.tap('Annuler');
      expect(form.box.disabled).toBe(false);
    });

    it.each([
      ['DELETE', 'D'],
      ['CANCEL', undefined],
    ])('writes the deletion into a hidden field of its parent only after the answer %s', async (type, state) => {
      const answer = Promise.resolve({ action: ButtonAction.OTHER, args: { type } });
      vi.spyOn(TestBed.inject(DialogService), 'openInfoPictoTextModal').mockReturnValue(answer);
      const form = show({ isDeletable: true, deletableConfig: config });
      form.tap('Supprimer');
      // The component began to wait for this same promise at the tap, so its continuation runs
      // before the test's, and the deletion is written by the time of the refresh.
      await answer;
      form.refresh();
      // Only a written deletion marks the form as changed; after "CANCEL" the state stays
      // undefined and the form untouched.
      expect([form.model['ef'].state, form.host.form.dirty]).toEqual([state, !!state]);
      expect(form.texts('.deleted')).toEqual(state ? ['Supprimé'] : []);
    });
  });

  // The ids tell which of the equal keys was found. Below `inner` the later "twice" wins, "beside"
  // turns up only below the parent, and "far" lies one level higher, so it is neither found,
  // written nor read.
  it('finds the last leaf with a key below a field, then below its parent, and goes no further', () => {
    const inner = { fieldGroup: [input('twice', { id: 'first' }), { fieldGroup: [input('twice', { id: 'last' })] }] };
    new TestForm([{ fieldGroup: [inner, input('twice'), input('beside', { id: 'beside' })] }, input('far')]);
    const tree = TestBed.inject(FormFieldTreeService);
    expect(['twice', 'beside', 'far'].map(key => tree.findField(inner, key)?.id)).toEqual([
      'last',
      'beside',
      undefined,
    ]);
    expect(['twice', 'far'].map(key => tree.updateField(inner, key, 1))).toEqual([true, false]);
    expect(['twice', 'far'].map(key => tree.getFieldValue(inner, key))).toEqual([1, undefined]);
  });
});
