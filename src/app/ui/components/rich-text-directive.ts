import { Directive, ElementRef, type OnChanges, SecurityContext, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';

/**
 * A faster `[innerHTML]` for long lists. Angular's sanitiser parses every text as a separate document, which dominates
 * the rendering time of 2,000 rows. Here only a text that contains markup goes through it.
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
