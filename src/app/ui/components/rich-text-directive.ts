import { Directive, ElementRef, type OnChanges, SecurityContext, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';

/**
 * `[innerHTML]` for long lists. The sanitiser parses every text as a document of its own, which for 2,000 rows takes longer
 * than all the rest; here only a text that holds markup goes through it.
 */
@Directive({ selector: '[appRichText]' })
export class RichTextDirective implements OnChanges {
  readonly appRichText = input.required<string>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sanitizer = inject(DomSanitizer);

  ngOnChanges(): void {
    const text = this.appRichText();
    if (/[<&]/.test(text)) {
      this.element.innerHTML = this.sanitizer.sanitize(SecurityContext.HTML, text) ?? '';
    } else {
      this.element.textContent = text;
    }
  }
}
