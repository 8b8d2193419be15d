import { ChangeDetectorRef, Component, DestroyRef, type OnInit, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FieldType, FormlyField, type FormlyFieldConfig } from '@ngx-formly/core';
import { filter } from 'rxjs';
import { EFormsCoreService } from '../../data/e-forms-core-service';
import { sectionIdOf } from '../../data/sections';

/** Holds the sections of a form, and shows those of its children that carry the id of the current one. */
@Component({
  selector: 'app-e-forms-field-type-section',
  imports: [FormlyField],
  template: `
    @for (child of field.fieldGroup; track child) {
      @if (isShown(child)) {
        <formly-field [field]="child" />
      }
    }
  `,
})
export class EFormsFieldTypeSectionComponent extends FieldType implements OnInit {
  private readonly eFormsCoreService = inject(EFormsCoreService);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly destroyRef = inject(DestroyRef);

  /** Formly asks for a refresh only when a field that is drawn changes, and a hidden child is not drawn. */
  ngOnInit(): void {
    this.options.fieldChanges
      ?.pipe(
        filter(({ type, field }) => type === 'hidden' && field.parent === this.field),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => this.changeDetector.markForCheck());
  }

  protected isShown(child: FormlyFieldConfig): boolean {
    const isCurrent = sectionIdOf(child) === this.eFormsCoreService.getCurrentSectionId();
    return !!child.props && child.hide !== true && (isCurrent || !this.eFormsCoreService.getUseSections());
  }
}
