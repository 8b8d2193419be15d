import type { FormlyFieldConfig } from '@ngx-formly/core';
import { computePictogramFullName } from '../../data/pictogram-path';
import type { FormFieldTreeService } from '../form-field-tree-service';
import { rememberLast } from '../remember-last';

/** Deleting a sub-section removes no field. It writes an agreed value into an agreed field, for the scripts to act on. */
export interface SubSectionDeletionConfig {
  isDeletionEnabled?: boolean;
  deletionButtonLabel?: string;
  deletionConfirmationTitle?: string;
  /** May hold markup. */
  deletionConfirmationMessage?: string;
  deletionConfirmationPicto?: string;
  deletionConfirmationButtonLabel?: string;
  deletionModelKey?: string;
  deletionModelValue?: unknown;
  /** Null is a value too. */
  cancelDeletionModelValue?: unknown;
  isCancelDeletionEnabled?: boolean;
  cancelDeletionButtonLabel?: string;
  deletedMessage?: string;
  deletedPicto?: string;
  deletedPictoColor?: string;
  deletedPictoClass?: string;
}

/** What makes each configuration count. */
const KINDS = { prefilledRenderingConfig: 'isPrefilled', deletableConfig: 'isDeletable' } as const;

/** The deletions that hold for a sub-section: two if it is both prefilled and deletable. */
export function deletionsOf(tree: FormFieldTreeService, subSection: FormlyFieldConfig): SubSectionDeletion[] {
  return (['prefilledRenderingConfig', 'deletableConfig'] as const)
    .map(configName => new SubSectionDeletion(tree, subSection, configName))
    .filter(({ isDeleted }) => isDeleted);
}

/** Whether a sub-section is deleted, according to one of its two configurations. The form's data alone say so. */
export class SubSectionDeletion {
  /** Asked at every refresh, and a search walks the whole tree below the parent. */
  private readonly fieldOf = rememberLast((key: string) => this.tree.findField(this.subSection, key));

  constructor(
    private readonly tree: FormFieldTreeService,
    private readonly subSection: FormlyFieldConfig,
    private readonly configName: keyof typeof KINDS,
  ) {}

  get config(): SubSectionDeletionConfig {
    return this.subSection.props?.[this.configName] ?? {};
  }

  /** A deletion value of false, 0 or "" is written, but never counts. */
  get isDeleted(): boolean {
    const { deletionModelKey: key, deletionModelValue: value } = this.config;
    const isOfThisKind = !!this.subSection.props?.[KINDS[this.configName]];
    return isOfThisKind && !!key && !!value && this.fieldOf(key)?.formControl?.value === value;
  }

  get canDelete(): boolean {
    return !!this.config.deletionModelKey && this.config.deletionModelValue != null;
  }

  get canCancel(): boolean {
    return !!this.config.deletionModelKey && this.config.cancelDeletionModelValue !== undefined;
  }

  get deletedPictogram(): string | undefined {
    return computePictogramFullName(this.config.deletedPicto, this.config.deletedPictoColor || 'primary');
  }

  /** False when the form has no field with the agreed key. */
  delete(): boolean {
    return this.write(this.config.deletionModelValue);
  }

  cancel(): void {
    this.write(this.config.cancelDeletionModelValue);
  }

  private write(value: unknown): boolean {
    const isWritten = this.tree.updateField(this.subSection, this.config.deletionModelKey ?? '', value);
    if (isWritten) {
      // The member has changed the form, and is asked about the draft on leaving.
      this.subSection.form?.markAsDirty();
    }
    return isWritten;
  }
}
