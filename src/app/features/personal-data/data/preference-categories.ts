/*
 * Defines the categories of communication that a member can choose for, with the texts and options
 * of each. `CATEGORIES` is the one table behind the three functions, which turn a category, and
 * where needed its current value, into translation keys or radio items. The option values are
 * compared strictly with the current one, so they must stay the same as those that the preferences
 * service reads and sends.
 */
import { CommunicationCategory } from '@core/model/member/communication-category';
import { CommunicationChannel } from '@core/model/member/communication-channel';
import type { RadioData } from '@ui/components/radio/radio-data';

/** A channel for legal documents and the magazine, otherwise whether to receive anything. */
export type PreferenceValue = CommunicationChannel | boolean;

/** In the order of the list. */
export const PREFERENCE_CATEGORIES = [
  CommunicationCategory.OfficialWithAction,
  CommunicationCategory.Magazine,
  CommunicationCategory.Proactif,
  CommunicationCategory.Marketing,
] as const;

/**
 * Derived from the list, so a category added there does not compile until `CATEGORIES` has an
 * entry for it.
 */
export type PreferenceCategory = (typeof PREFERENCE_CATEGORIES)[number];

interface Option {
  value: PreferenceValue;
  text: string;
  /** The option is offered only while it is the chosen one. */
  isOnlyCurrent?: boolean;
}

const MAIL = 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.MAIL';
const NOT_RECEIVE: Option = { value: false, text: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.NOT-RECEIVE' };
/**
 * Shared by two categories: a change to this array shows in both.
 */
const MAIL_OR_NOTHING: Option[] = [{ value: true, text: MAIL }, NOT_RECEIVE];

const CATEGORIES: Record<PreferenceCategory, { name: string; options: Option[] }> = {
  [CommunicationCategory.OfficialWithAction]: {
    name: 'LEGAL-DOCUMENTS',
    options: [
      { value: CommunicationChannel.DIGITAL, text: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.NUMERIC' },
      { value: CommunicationChannel.PAPER, text: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.PAPER' },
    ],
  },
  [CommunicationCategory.Magazine]: {
    name: 'MAGAZINE',
    options: [
      { value: CommunicationChannel.DIGITAL, text: MAIL },
      { value: CommunicationChannel.PAPER, text: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.PAPER-ONLY' },
      { ...NOT_RECEIVE, isOnlyCurrent: true },
    ],
  },
  [CommunicationCategory.Proactif]: { name: 'PROACTIVE', options: MAIL_OR_NOTHING },
  [CommunicationCategory.Marketing]: { name: 'MARKETING', options: MAIL_OR_NOTHING },
};

export function categoryText(category: PreferenceCategory, part: 'TITLE' | 'SUBTITLE' | 'COMMENT'): string {
  return `PERSONAL-DATA.COMMUNICATION-PREFERENCES.${CATEGORIES[category].name}.${part}`;
}

/** An unknown value reads as "do not receive". */
export function valueText(category: PreferenceCategory, current: PreferenceValue | undefined): string {
  // Undefined matches no option, not even the one with false, and so ends at the fallback.
  return (CATEGORIES[category].options.find(({ value }) => value === current) ?? NOT_RECEIVE).text;
}

/** With an unknown value no option is checked. */
export function preferenceChoices(
  category: PreferenceCategory,
  current: PreferenceValue | undefined,
): RadioData<PreferenceValue> {
  // For the magazine, a current value of false gives three options with the last one checked,
  // while PAPER gives two with the second checked.
  return {
    selectItemsData: CATEGORIES[category].options
      .filter(({ value, isOnlyCurrent }) => !isOnlyCurrent || value === current)
      .map(({ value, text }) => ({ value, text, isChecked: value === current })),
  };
}
