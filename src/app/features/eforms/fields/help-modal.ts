import { inject } from '@angular/core';
import { textOrAbsent, textsOf } from '@core/model/readers';
import { type HelpModalData, HelpModalPage } from '@shell/modal-pages/help-modal-page';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { HelpItem } from '@ui/templates/help/help-template-data';
import { computePictogramFullName, isAllowedImage } from '../data/pictogram-path';
import { readStoredRecord } from '../data/stored-value';

const IMAGE = 'img::';
const SECTION = 'section::';

/** A text is a paragraph unless it begins with a prefix. Items that cannot be shown are skipped. */
export function toHelpItems(texts: unknown, { hasSections = false } = {}): HelpItem[] {
  return textsOf(texts).flatMap(text => {
    if (text.startsWith(IMAGE)) {
      return toImage(text.slice(IMAGE.length));
    }
    return hasSections && text.startsWith(SECTION)
      ? toSection(text.slice(SECTION.length))
      : { type: 'Text', value: text };
  });
}

/** Gives a function that opens the help modal, and ignores a second tap until that modal is closed. */
export function injectHelpModal(): (title: unknown, items: HelpItem[]) => Promise<void> {
  const multiModalBaseService = inject(MultiModalBaseService);
  return (title, items) => {
    const data: HelpModalData = { title: textOrAbsent(title) ?? '', templateData: { items } };
    return multiModalBaseService.openStepOnTap({ component: HelpModalPage, componentProps: { data } }, isNothing);
  };
}

function isNothing(value: unknown): value is undefined {
  return value === undefined;
}

function toImage(source: string): HelpItem[] {
  return isAllowedImage(source) ? [{ type: 'Image', value: source }] : [];
}

function toSection(json: string): HelpItem[] {
  const section = readStoredRecord(json);
  const pictogram = computePictogramFullName(section?.['pictogram'], 'accent');
  return section ? [{ type: 'Section', value: { ...section, pictogram } }] : [];
}
