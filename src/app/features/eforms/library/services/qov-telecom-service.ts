import { Injectable, inject } from '@angular/core';
import { requireText } from '../script-values';
import { QovTextService } from './qov-text-service';

type Halves = [string, string];

/** The digits of a prefix that has taken one digit too many: the zones 2, 3 and 4 have numbers of seven digits. */
const SHORT_ZONE = /(0|32)[234]\d$/;

/** A value that is neither a text nor falsy is an error for the script. */
@Injectable({ providedIn: 'root' })
export class QovTelecomService {
  constructor(private readonly texts: QovTextService = inject(QovTextService)) {}

  readonly splitPhone = (phone: unknown) => {
    const text = requireText(phone || '');
    const [prefixe, abonne] = text.includes('/') ? splitAt('/', text) : this.splitByDigits(text);
    return { prefixe: prefixe.trim(), abonne: abonne.trim() };
  };
  readonly telPrefixe = (phone: unknown) => this.splitPhone(phone).prefixe;
  readonly telAbonne = (phone: unknown) => this.splitPhone(phone).abonne;

  readonly splitEmail = (email: unknown) => {
    const [beforeArobas, afterArobas] = splitAt('@', this.texts.lower(requireText(email || '').trim()));
    return { beforeArobas, afterArobas };
  };
  readonly emailBeforeArobas = (email: unknown) => this.splitEmail(email).beforeArobas;
  readonly emailAfterArobas = (email: unknown) => this.splitEmail(email).afterArobas;

  private splitByDigits(phone: string): Halves {
    const seventhFromRight = phone.search(/\d(\D*\d){6}\D*$/);
    const [prefix, number] = tidy(phone.slice(0, seventhFromRight + 1), phone.slice(seventhFromRight + 1));
    return SHORT_ZONE.test(this.texts.onlyDigits(prefix))
      ? tidy(prefix.slice(0, -1), prefix.slice(-1) + number)
      : [prefix, number];
  }
}

function splitAt(separator: string, text: string): Halves {
  const [before, ...after] = text.split(separator);
  return [before, after.join(separator)];
}

/** The first pattern starts only where a run of separators does: tried at each one, a long run would freeze the app. */
function tidy(prefix: string, number: string): Halves {
  return [prefix.trim().replace(/(^|[^ .-])[ .-]+$/, '$1'), number.trim().replace(/^[ .-]+/, '')];
}
