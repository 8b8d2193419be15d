import { Injectable, Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DateLabelUtils } from '../date-label-utils';

/** "Mars 2024" for "03-2024". */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'beautifyBenefitsMonth' })
export class BeautifyBenefitsMonthPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(month: string, withYear = true): string {
    return DateLabelUtils.getBenefitsMonth(this.translateService, month, withYear);
  }
}
