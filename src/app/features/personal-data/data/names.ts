import { TitleCasePipe } from '@core/rules/pipes/title-case-pipe';

const titleCasePipe = new TitleCasePipe();

export function titleCase(text: string | null | undefined): string {
  return titleCasePipe.transform(text);
}

/** "Anne Dupont". It is not escaped. */
export function fullName({ firstName, lastName }: { firstName?: string; lastName?: string }): string {
  return titleCase([firstName, lastName].filter(Boolean).join(' '));
}
