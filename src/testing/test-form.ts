import { Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormGroup } from '@angular/forms';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { type FormlyFieldConfig, FormlyForm, provideFormlyCore } from '@ngx-formly/core';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import type { Dto } from '@core/model/readers';
import { eFormsConfig } from '@features/eforms/fields/e-forms-config';
import texts from '../../public/assets/translation/fr.json' with { type: 'json' };

@Component({
  imports: [FormlyForm],
  providers: [provideFormlyCore(eFormsConfig)],
  template: `<formly-form [form]="form" [fields]="fields" [model]="model" [options]="options" />`,
})
class FormHost {
  readonly form = new FormGroup({});
  readonly options = { formState: { hideEmptyRequiredFieldMesssage: false } };
  fields: FormlyFieldConfig[] = [];
  model: Dto = {};
}

/** For tests: fields of an e-form on the screen, and what a member does with them. */
export class TestForm {
  readonly host: FormHost;
  private readonly fixture: ComponentFixture<FormHost>;

  constructor(
    fields: FormlyFieldConfig[],
    readonly model: Dto = {},
  ) {
    // The test DOM draws nothing, so it cannot scroll.
    Element.prototype.scrollIntoView = () => undefined;
    TestBed.inject(TranslateService).setTranslation('fr', texts);
    TestBed.inject(TranslateService).use('fr');
    this.fixture = TestBed.createComponent(FormHost);
    this.host = Object.assign(this.fixture.componentInstance, { fields, model });
    this.refresh();
  }

  /** Call it at the top of a `describe`. */
  static use(): void {
    beforeEach(() => {
      TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService()] });
    });
  }

  /** The last text box of the form. */
  get box(): HTMLInputElement {
    return this.find<HTMLInputElement>('input, textarea').at(-1)!;
  }

  refresh(): void {
    this.fixture.changeDetectorRef.markForCheck();
    this.fixture.detectChanges(false);
  }

  find<E extends Element = HTMLElement>(selector: string): E[] {
    return [...(this.fixture.nativeElement as HTMLElement).querySelectorAll<E>(selector)];
  }

  texts(selector: string): string[] {
    return this.find(selector).map(({ textContent }) => textContent.replace(/\s+/g, ' ').trim());
  }

  /** Key by key, after what the box holds. */
  type(keys: string, box = this.box): void {
    for (const key of keys) {
      this.paste(box.value + key, box);
      this.send(new KeyboardEvent('keyup', { key, bubbles: true }), box);
    }
  }

  /** In the place of what the box holds. */
  paste(text: string, box = this.box): void {
    box.focus();
    this.refresh();
    box.value = text;
    this.send(new Event('input', { bubbles: true }), box);
  }

  press(...keys: string[]): void {
    for (const key of keys) {
      this.send(new KeyboardEvent('keydown', { key, bubbles: true }));
      this.send(new KeyboardEvent('keyup', { key, bubbles: true }));
    }
  }

  leave(): void {
    (document.activeElement as HTMLElement).blur();
    this.refresh();
  }

  /** Taps the first button, link or option whose text or label begins with `name`. */
  tap(name: string): void {
    this.find('button, a, [role=option]')
      .find(element => (element.getAttribute('aria-label') ?? element.textContent).trim().startsWith(name))!
      .click();
    this.refresh();
  }

  send(event: Event, target: Element = this.box): void {
    target.dispatchEvent(event);
    this.refresh();
  }
}
