import { type AfterContentInit, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NgControl } from '@angular/forms';
import { withoutIbanWord } from '@core/rules/iban-validator';
import { splitInGroups } from '@core/rules/split-in-groups';

const MAX_IBAN_LENGTH = 34;

/** Keeps an account number as its letters and digits, and shows it in groups of four. Typing is never disturbed. */
@Directive({
  selector: 'input[ibanMask]',
  host: { '(blur)': 'formatAndDisplay(box.value)' },
})
export class IbanMaskDirective implements AfterContentInit {
  readonly ibanMask = input(true);

  protected readonly box = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  private readonly ngControl = inject(NgControl);
  private readonly destroyRef = inject(DestroyRef);

  ngAfterContentInit(): void {
    this.formatAndDisplay(this.ngControl.value);
    // A script, or a change that is cancelled, writes the bare number into the box.
    this.ngControl.valueChanges?.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(value => {
      if (this.ibanMask() && (this.box !== document.activeElement || this.box.disabled)) {
        this.box.value = format(clean(value));
      }
    });
  }

  protected formatAndDisplay(text: unknown): void {
    if (!this.ibanMask() || !text) {
      return;
    }
    const iban = clean(text);
    if (iban !== this.ngControl.value) {
      // Formly copies the value into the model only when the control announces it.
      this.ngControl.control?.setValue(iban);
    }
    this.box.value = format(iban);
  }
}

function clean(text: unknown): string {
  return withoutIbanWord(String(text ?? '').replace(/[^a-z\d]/gi, ''))
    .toUpperCase()
    .slice(0, MAX_IBAN_LENGTH);
}

function format(iban: string): string {
  return splitInGroups(iban, [4]);
}
