import { Component, ElementRef, inject, input } from '@angular/core';
import { FormlyConfig, type FormlyFieldConfig } from '@ngx-formly/core';
import { Logger } from '@core/logging/logger';
import { NumberUtils } from '@core/rules/number-utils';
import { TextPipe } from '@ui/components/text-pipe';
import { hasOutdatedAnswer } from '../data/field-options';
import { readErrors } from '../library/interpreter/guard';
import { FormFieldTreeService } from './form-field-tree-service';

export function messagesIdOf(field: FormlyFieldConfig): string {
  return `${field.id}-messages`.replace(/\s/g, '-');
}

/**
 * The error messages under a field. Formly's own message component is no use here: it calls a definition's message
 * function with other arguments than the server's authors expect.
 */
@Component({
  selector: 'app-field-messages',
  imports: [TextPipe],
  template: `
    @let props = field().props;
    @for (message of validationMessages; track $index) {
      <p class="C05AO" role="alert">{{ message | text: { max: written(props?.max), min: written(props?.min) } }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      padding: 0.375rem 0.25rem 0;
    }
  `,
  host: { '[id]': 'messagesId' },
})
export class FieldMessagesComponent {
  readonly field = input.required<FormlyFieldConfig>();

  private readonly config = inject(FormlyConfig);
  private readonly tree = inject(FormFieldTreeService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly loggedErrorNames = new Set<string>();
  private shownErrorNames: string[] = [];

  protected get messagesId(): string {
    return messagesIdOf(this.field());
  }

  /**
   * An empty required field stays silent in a section that the member sees for the first time, unless another answer has
   * emptied it.
   */
  get showValidationMessage(): boolean {
    const isFirstVisit = this.field().options?.formState.hideEmptyRequiredFieldMesssage;
    return this.errorNames.some(name => !isFirstVisit || name !== 'required' || hasOutdatedAnswer(this.field()));
  }

  /** Translation keys or ready texts. */
  get validationMessages(): string[] {
    const messages = this.showValidationMessage ? this.errorNames.map(name => this.messageOrNothing(name)) : [];
    return messages.filter((message): message is string => !!message && typeof message === 'string');
  }

  /**
   * With a minimum of 10, the "1" of "12" is not wrong yet, so these two wait until the member leaves the box. Once shown,
   * they stay until the number is corrected.
   */
  private get errorNames(): string[] {
    const isTyping = this.element.parentElement?.querySelector('input:focus');
    this.shownErrorNames = this.tree
      .errorNamesOf(this.field())
      .filter(name => !isTyping || !['max', 'min'].includes(name) || this.shownErrorNames.includes(name));
    return this.shownErrorNames;
  }

  protected written(bound: unknown): string {
    return String(NumberUtils.toNumber(bound)).replace('.', ',');
  }

  /** A script that throws while Angular draws the page would stop the drawing of everything after it. */
  private messageOrNothing(name: string): unknown {
    try {
      return this.message(name);
    } catch (failure) {
      if (!this.loggedErrorNames.has(name)) {
        this.loggedErrorNames.add(name);
        Logger.failure(`FieldMessagesComponent - message "${name}" of ${this.field().key} - err`, failure);
      }
      return undefined;
    }
  }

  private message(name: string): unknown {
    const field = this.field();
    const message = field.formControl?.errors?.[name]?.message;
    if (message) {
      return resultOf(message, readErrors(field.formControl)?.[name], field);
    }
    const ownMessage = field.validation?.messages?.[name];
    return ownMessage == null ? this.getGlobalValidatorMessage(name) : resultOf(ownMessage, field, field.formControl);
  }

  private getGlobalValidatorMessage(name: string): unknown {
    return resultOf(this.config.getValidatorMessage(name), this.field().formControl?.errors?.[name], this.field());
  }
}

function resultOf(message: unknown, ...values: unknown[]): unknown {
  return typeof message === 'function' ? message(...values) : message;
}
