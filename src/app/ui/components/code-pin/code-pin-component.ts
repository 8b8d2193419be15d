import { Component, ElementRef, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { BiometricType } from '@core/device/biometric-type';
import { TextPipe } from '../text-pipe';

const BIOMETRIC_KEYS = {
  [BiometricType.finger]: { icon: './assets/icons/icon_fingerprint_accent.svg', label: 'CODE-PIN.FINGER' },
  [BiometricType.face]: { icon: './assets/icons/icon_face-id_accent.svg', label: 'CODE-PIN.FACE' },
};

/**
 * The PIN pad. It emits each key and stores nothing. A physical keyboard works too.
 *
 * | 1          | 2 | 3    |
 * | 4          | 5 | 6    |
 * | 7          | 8 | 9    |
 * | biometrics | 0 | back |
 */
@Component({
  selector: 'app-code-pin',
  imports: [TextPipe],
  templateUrl: './code-pin-component.html',
  styleUrl: './code-pin-component.scss',
  host: {
    '[class.disabled]': 'isDisabled()',
    '(document:keydown)': 'typeOnKeyboard($event)',
  },
})
export class CodePinComponent {
  readonly isDisabled = input(false, { transform: booleanAttribute });
  readonly isNumpadDisabled = input(false, { transform: booleanAttribute });
  readonly isPinCodeEmpty = input(false, { transform: booleanAttribute });
  readonly biometricTypeSvg = input<BiometricType>();

  readonly buttonPressedEventEmitter = output<string>();
  readonly removeLastNumberEventEmitter = output();
  readonly biometricsButtonClickedEventEmitter = output();

  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  /** Whether the touches on the pad have overlapped another one. */
  private hasOverlap = false;
  protected readonly digits = ['1', '2', '3', '4', '5', '6', '7', '8', '9'];
  protected readonly isLocked = computed(() => this.isDisabled() || this.isNumpadDisabled());
  protected readonly canRemove = computed(() => !this.isLocked() && !this.isPinCodeEmpty());
  protected readonly biometricKey = computed(() => {
    const type = this.biometricTypeSvg();
    return type && BIOMETRIC_KEYS[type];
  });

  /** A locked key stays focusable, so that the keyboard focus can return to it after an alert. */
  protected pressDigit(digit: string): void {
    if (!this.isLocked()) {
      this.buttonPressedEventEmitter.emit(digit);
    }
  }

  protected pressBiometrics(): void {
    if (!this.isLocked()) {
      this.biometricsButtonClickedEventEmitter.emit();
    }
  }

  /** Returns nothing, because Angular cancels an event whose handler gives `false`: a swipe could not scroll the page. */
  protected noteOverlap({ touches }: TouchEvent): void {
    this.hasOverlap = touches.length > 1;
  }

  /**
   * A browser makes no click of touches that overlap, so digits typed with two thumbs would be lost. Here each touch makes
   * its own click, as soon as it ends. A single touch that can't be cancelled is left to the browser: it has scrolled the
   * page, or comes from a screen reader, which sends a click too.
   */
  protected clickAtTouchEnd(event: TouchEvent): void {
    const { touches, changedTouches } = event;
    const key = (event.target as Element).closest('button');
    this.hasOverlap ||= touches.length + changedTouches.length > 1;
    // Two thumbs that lift together may share one list.
    const { clientX, clientY } = [...changedTouches].find(({ target }) => target === event.target)!;
    if ((event.cancelable || this.hasOverlap) && key?.contains(document.elementFromPoint(clientX, clientY))) {
      event.preventDefault();
      key.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX, clientY }));
      if (!this.isLocked()) {
        // The browser lights a key up only for a click of its own.
        key.animate({ backgroundColor: 'var(--vl-light-accent)' }, { duration: 120, easing: 'step-start' });
      }
    }
  }

  protected typeOnKeyboard(event: KeyboardEvent): void {
    // Ionic marks a page as hidden while a modal covers it or another page is on top of it.
    if (
      event.repeat ||
      event.ctrlKey ||
      event.metaKey ||
      event.altKey ||
      this.element.closest('[aria-hidden="true"]')
    ) {
      return;
    }
    const digit = digitOf(event);
    if (digit) {
      this.pressDigit(digit);
    } else if (event.key === 'Backspace' && this.canRemove()) {
      this.removeLastNumberEventEmitter.emit();
    }
  }
}

/** On a Belgian keyboard the top row gives digits only with Shift, so "&" and its neighbours are read as digits too. */
function digitOf({ key, code }: KeyboardEvent): string | undefined {
  return /^\d$/.test(key) ? key : /^Digit(\d)$/.exec(code)?.[1];
}
