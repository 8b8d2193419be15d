import { Component } from '@angular/core';
import { FieldWrapper } from '@ngx-formly/core';
import { GtmOriginClick, GtmToolCategory, injectTracker } from '@shell/analytics/gtm-tracker';
import { EFORMS_DETAILS_TOOL } from '../e-forms-tool';

// The wrappers that put texts and links into a form. Their texts are shown as the definition gives them. Those without
// a `fieldComponent` show nothing of what they wrap.

/** Space parts the fields of a form, so neither this wrapper nor the next one draws anything. */
@Component({
  selector: 'app-e-forms-horizontal-separator-wrapper',
  template: `<ng-container #fieldComponent />`,
})
export class EFormsHorizontalSeparatorWrapperComponent extends FieldWrapper {}

@Component({
  selector: 'app-e-forms-line-break-wrapper',
  template: `<ng-container #fieldComponent />`,
})
export class EFormsLineBreakWrapperComponent extends FieldWrapper {}

@Component({
  selector: 'app-e-forms-label-wrapper',
  template: `
    @if (props.label) {
      <h4 class="C05AB">{{ props.label }}</h4>
    }
    <ng-container #fieldComponent />
  `,
  styles: `
    h4 {
      padding: 0.5rem 0.25rem 0.25rem;
    }
  `,
})
export class EFormsLabelWrapperComponent extends FieldWrapper {}

/** An error line, which a definition shows and hides by hiding its field. */
@Component({
  selector: 'app-e-forms-validator-visual-wrapper',
  template: `
    <ng-container #fieldComponent />
    @if (props.label && field.hide !== true) {
      <p class="error-eForms-form C05AO" role="alert">{{ props.label }}</p>
    }
  `,
  styles: `
    p {
      padding: 0.75rem var(--vl-gap);
      border-radius: var(--vl-radius-small);
      background: var(--vl-light-primary);
    }
  `,
})
export class EFormsValidatorVisualWrapperComponent extends FieldWrapper {}

@Component({
  selector: 'app-e-forms-link-wrapper',
  template: `<a class="C05AR" target="_blank" rel="noopener" [href]="url" (click)="onClick()">{{ props.label }}</a>`,
  styles: `
    a {
      display: inline-block;
      padding: 0.6875rem 0.25rem;
      text-underline-offset: 0.2em;
    }
  `,
})
export class EFormsLinkWrapperComponent extends FieldWrapper {
  private readonly track = injectTracker(EFORMS_DETAILS_TOOL);

  protected get url(): string {
    return String(this.props['url'] ?? '');
  }

  /** `catchLinkTaps` opens the address. */
  protected onClick(): void {
    this.track({
      ToolCategory: GtmToolCategory.INFORM,
      ToolStepName: this.props.label,
      OriginClick: GtmOriginClick.LINK,
      ToolSubstepName: this.url,
    });
  }
}

@Component({
  selector: 'app-e-forms-text-wrapper',
  template: `<p [class]="props['class'] === 'comments' ? 'C05AF' : 'C05AC'">{{ props.label }}</p>`,
  styles: `
    p {
      padding-inline: 0.25rem;
    }
  `,
})
export class EFormsTextWrapperComponent extends FieldWrapper {}

/** The header of the page already shows the title of the form. */
@Component({
  selector: 'app-e-forms-title-document-wrapper',
  template: '',
})
export class EFormsTitleDocumentWrapperComponent extends FieldWrapper {}
