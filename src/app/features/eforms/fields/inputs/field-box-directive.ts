import { Directive, inject } from '@angular/core';
import { messagesIdOf } from '../field-messages-component';
import { FieldShellComponent } from './field-shell-component';

/** Marks the text box of an `app-field-shell`, and tells screen readers its name, its state and where its errors are. */
@Directive({
  selector: '[appFieldBox]',
  host: {
    '[attr.placeholder]': 'shell.placeholder() || null',
    '[attr.aria-label]': 'shell.label() ? null : invisibleLabel',
    '[attr.aria-required]': 'shell.required() || null',
    '[attr.aria-invalid]': 'shell.invalid() || null',
    '[attr.aria-describedby]': 'messagesId',
  },
})
export class FieldBoxDirective {
  protected readonly shell = inject(FieldShellComponent);

  protected get invisibleLabel(): string | undefined {
    return this.shell.field()?.props?.['invisibleLabel'] || this.shell.placeholder();
  }

  protected get messagesId(): string | undefined {
    const field = this.shell.field();
    return field && messagesIdOf(field);
  }
}
