import { Injectable, inject } from '@angular/core';
import { isDate } from 'date-fns';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { DateTimeComponent } from '@ui/components/date-time/date-time-component';
import type { DateTimeData } from '@ui/components/date-time/date-time-data';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { injectTranslate } from '@ui/translate';
import type { Hospitalization } from './declaration-draft';
import { isPartnerStay } from './declaration-rules';
import { SMAService } from './sma-service';

/** What the steps of the declaration share. */
@Injectable({ providedIn: 'root' })
export class HospitalizationDeclarationService {
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly smaService = inject(SMAService);
  private readonly translate = injectTranslate();

  get stay(): Hospitalization {
    return this.smaService.getISMAHospitalisationDeclaration().hospitalization;
  }

  /** Writes answers into the draft, judges anew whether the hospital is a partner, and saves the draft. */
  changeStay(answers: Partial<Hospitalization>): void {
    const draft = this.smaService.getISMAHospitalisationDeclaration();
    this.isHospitalPartner(Object.assign(draft.hospitalization, answers));
    this.smaService.setISMAHospitalisationDeclaration(draft);
  }

  /** Writes the result into the record too. */
  isHospitalPartner(stay: Hospitalization): boolean {
    stay.isHospitalPartner = isPartnerStay(stay, belgianNow());
    return stay.isHospitalPartner;
  }

  /** Gives the chosen day as dd/mm/yyyy, or nothing when none was chosen. A double tap opens one picker. */
  async openDateTimeModal(yearsBefore: number, yearsAfter: number): Promise<string | undefined> {
    if (this.multiModalBaseService.getIsModalContainerOpened()) {
      return undefined;
    }
    const dateTimeData: DateTimeData = {
      dateMin: DateUtils.changeDateForISO8601DatetimeFormat(this.changeYears(yearsBefore)),
      dateMax: DateUtils.changeDateForISO8601DatetimeFormat(this.changeYears(yearsAfter)),
      doneText: this.translate('SHARED.CONFIRM'),
      cancelText: this.translate('SHARED.CANCEL'),
    };
    const step = { component: DateTimeComponent, componentProps: { dateTimeData } };
    return this.stringDeepTest(DateUtils.toNumericDate(await this.multiModalBaseService.openStepAndWait(step, isDate)));
  }

  /** An empty text counts as none. */
  stringDeepTest(text: string): string | undefined {
    return text || undefined;
  }

  /** The start of today in another year. 29 February becomes 1 March, where date-fns would give 28 February. */
  changeYears(years: number): Date {
    const today = belgianNow();
    return new Date(today.getFullYear() + years, today.getMonth(), today.getDate());
  }
}
