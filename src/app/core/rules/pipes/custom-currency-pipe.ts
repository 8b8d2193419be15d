import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { NumberUtils } from '../number-utils';

/** 12,50 € or 12 €. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'customCurrencyPipe' })
export class CustomCurrencyPipe implements PipeTransform {
  transform(amount: number | string | null | undefined): string {
    return NumberUtils.toCurrency(amount);
  }
}
