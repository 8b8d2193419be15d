import { NgTemplateOutlet } from '@angular/common';
import { Component, type DoCheck, type OnInit, type TemplateRef, inject, signal, viewChild } from '@angular/core';
import { Validators } from '@angular/forms';
import { FieldWrapper, type FormlyFieldConfig } from '@ngx-formly/core';
import { ButtonAction } from '@core/model/app/button-action';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { ContentSectionComponent } from '@ui/components/content-section-component';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { EformsFileUploadComponentService } from '../../components/file-upload/eforms-file-upload-component-service';
import { hasOutdatedAnswer } from '../../data/field-options';
import { computePictogramFullName } from '../../data/pictogram-path';
import { type FieldsSnapshot, FormFieldTreeService } from '../form-field-tree-service';
import { askRulesAgain } from '../rules';
import { SubSectionDeletion } from './sub-section-deletion';

/** From pressing to letting go. */
const TAP_MS = 300;

/** The values before "Modifier", by sub-section. They outlive the wrapper, which a change of section destroys. */
const snapshots = new WeakMap<FormlyFieldConfig, FieldsSnapshot>();

/**
 * A titled group of fields, in one of three forms.
 *
 * | plain         | the title, then the fields                                                          |
 * | `isPrefilled` | a panel that opens; its fields are read-only until "Modifier", and it may be deleted |
 * | `isDeletable` | a panel that opens; it may be deleted, and its fields stay editable                  |
 *
 * Locked fields don't count for the form's validity, so one that still needs the member stays open.
 */
@Component({
  selector: 'app-e-forms-sub-section-wrapper',
  imports: [ContentSectionComponent, NgTemplateOutlet, PictoComponent, TextPipe],
  templateUrl: './e-forms-sub-section-wrapper-component.html',
  styleUrl: './e-forms-sub-section-wrapper-component.scss',
})
export class EFormsSubSectionWrapperComponent extends FieldWrapper implements DoCheck, OnInit {
  private readonly tree = inject(FormFieldTreeService);
  private readonly dialogService = inject(DialogService);
  private readonly validateTemplate = viewChild.required<TemplateRef<InfoPictoTextData>>('validateTemplate');
  private prefilledDeletion!: SubSectionDeletion;
  private deletableDeletion!: SubSectionDeletion;
  private missingFields: FormlyFieldConfig[] = [];
  private isAboutToOpen = false;

  protected readonly uploads = inject(EformsFileUploadComponentService);
  protected readonly isOpen = signal(false);
  protected readonly isSectionDisabled = signal(false);

  ngOnInit(): void {
    this.prefilledDeletion = new SubSectionDeletion(this.tree, this.field, 'prefilledRenderingConfig');
    this.deletableDeletion = new SubSectionDeletion(this.tree, this.field, 'deletableConfig');
    // The member has left the section or the form in the middle of a change, and comes back to correct it.
    const mayBeChanged = snapshots.has(this.field) || this.formState.holdsEarlierAnswers;
    if (this.isPrefilled && !(mayBeChanged && !this.deletion.isDeleted && this.wrongFields.length > 0)) {
      this.disableFields();
    }
    this.isOpen.set(this.needsTheMember);
  }

  /**
   * A script or another answer can ask for an answer in this panel, or make one wrong, at any time. What moved then under
   * the finger would be missed, so the panel stays shut while the member types, and until the tap that ends it is over.
   */
  ngDoCheck(): void {
    // A field is unlocked only when it becomes missing, because the definition may switch it off afterwards.
    const missingBefore = this.missingFields;
    this.missingFields = this.activeFields.filter(isMissing);
    const newlyMissing = this.missingFields.filter(field => !missingBefore.includes(field));
    if (this.isSectionDisabled() && newlyMissing.length > 0) {
      this.unlock(newlyMissing);
    }
    if (!this.isOpen() && !this.isAboutToOpen && !isTyping() && this.needsTheMember) {
      this.isAboutToOpen = true;
      setTimeout(() => {
        this.isAboutToOpen = false;
        this.isOpen.update(isOpen => isOpen || (!isTyping() && this.needsTheMember));
      }, TAP_MS);
    }
  }

  protected get isPrefilled(): boolean {
    return !!this.props['isPrefilled'];
  }

  protected get isDeletable(): boolean {
    return !!this.props['isDeletable'];
  }

  protected get isPanel(): boolean {
    return this.isPrefilled || this.isDeletable;
  }

  protected get pictogram(): string | undefined {
    return computePictogramFullName(this.props['pictogram'], 'accent');
  }

  protected get descriptions(): string[] {
    return [this.props.description || []].flat();
  }

  /** The one that the links act on. */
  protected get deletion(): SubSectionDeletion {
    return this.isPrefilled ? this.prefilledDeletion : this.deletableDeletion;
  }

  /** A sub-section that is both prefilled and deletable can show two such lines. */
  protected get announcedDeletions(): SubSectionDeletion[] {
    return [this.prefilledDeletion, this.deletableDeletion].filter(
      ({ isDeleted, config }) => isDeleted && config.deletedMessage,
    );
  }

  /** A form that was opened again no longer knows the values before "Modifier": cancelling would lock the wrong ones in. */
  protected get canCancelChanges(): boolean {
    return snapshots.has(this.field) || this.wrongFields.length === 0;
  }

  /** A folded panel would hide why the form cannot be sent. */
  protected toggle(): void {
    this.isOpen.update(isOpen => !isOpen || this.needsTheMember);
  }

  protected modify(): void {
    snapshots.set(this.field, this.tree.snapshotFields(this.field.fieldGroup));
    this.enableFields();
  }

  /** Locked fields no longer count for the form's validity, so a wrong answer must be corrected first. */
  protected applyChanges(): void {
    askRulesAgain(this.tree.getLeafFields(this.field.fieldGroup), this.form);
    this.options.detectChanges?.(this.field);
    if (this.wrongFields.length === 0) {
      this.tree.forgetOutdatedAnswers(this.field.fieldGroup);
      this.disableFields();
    }
  }

  protected cancelChanges(): void {
    this.tree.restoreSnapshot(snapshots.get(this.field) ?? []);
    this.disableFields();
  }

  protected async showValidationModal(): Promise<void> {
    const { config } = this.deletion;
    const answer = await this.dialogService.openInfoPictoTextModal({
      navBarDetailsData: { hideNavBar: true },
      title: config.deletionConfirmationTitle,
      pictogram: computePictogramFullName(config.deletionConfirmationPicto, 'primary'),
      contentTemplate: this.validateTemplate(),
      primaryBottomBtnContent: config.deletionConfirmationButtonLabel || 'EFORMS-SUB_SECTION.BUTTONS.DELETE',
      primaryBottombtnActionData: { action: ButtonAction.OTHER, args: { type: 'DELETE' } },
      secondaryBottomBtnContent: 'SHARED.CANCEL',
      secondaryBottombtnActionData: { action: ButtonAction.OTHER, args: { type: 'CANCEL' } },
    });
    if (answer?.args?.type === 'DELETE') {
      this.deleteSectionContent();
    }
  }

  protected cancelSectionDeletion(): void {
    if (this.deletion.canCancel) {
      this.deletion.cancel();
      this.lockOnceScriptsHaveRun();
    }
  }

  private deleteSectionContent(): void {
    if (!this.deletion.canDelete) {
      return;
    }
    if (this.isPrefilled) {
      this.enableFields();
    }
    if (this.deletion.delete()) {
      this.isOpen.set(false);
      this.lockOnceScriptsHaveRun();
    }
  }

  /** The written value may show further fields, which are locked with the others. */
  private lockOnceScriptsHaveRun(): void {
    if (this.isPrefilled) {
      setTimeout(() => this.disableFields());
    }
  }

  /** Whether an answer in this panel is missing or wrong. */
  private get needsTheMember(): boolean {
    return this.isPanel && this.tree.getWrongFields(this.field.fieldGroup).length > 0;
  }

  /** A field that is only empty is not wrong. */
  private get wrongFields(): FormlyFieldConfig[] {
    return this.tree
      .getLeafFields(this.field.fieldGroup)
      .filter(({ formControl }) => Object.keys(formControl?.errors ?? {}).some(name => name !== 'required'));
  }

  /** The visible fields of a panel that is neither deleted nor switched off. */
  private get activeFields(): FormlyFieldConfig[] {
    return this.isPanel && !this.deletion.isDeleted && !isSwitchedOff(this.field)
      ? this.tree.getLeafFields(this.field.fieldGroup)
      : [];
  }

  private disableFields(): void {
    snapshots.delete(this.field);
    const openFields = this.activeFields.filter(field => isMissing(field) || isAnsweredWrongly(field));
    this.tree.changeVisibleFieldsState(this.field.fieldGroup, true, openFields);
    this.missingFields = openFields.filter(isMissing);
    this.unlock(openFields);
    this.isSectionDisabled.set(true);
  }

  /**
   * With the groups around them, unless the definition switches them off. A group that is unlocked, or left on by its own
   * condition, unlocks the other answers in it too.
   */
  private unlock(fields: FormlyFieldConfig[]): void {
    const answered = this.activeFields.filter(
      field => field.formControl?.disabled && !this.missingFields.includes(field),
    );
    this.withGroups(fields).forEach(({ props }) => (props!.disabled = false));
    for (const node of this.withGroups([...fields, ...this.missingFields])) {
      // What a group has just switched off stays so.
      if (!node.props!.disabled) {
        askWhetherSwitchedOff(node);
      }
    }
    answered.forEach(({ props }) => (props!.disabled = true));
  }

  /** The fields and the groups around them in this panel, each group before what it holds. */
  private withGroups(fields: FormlyFieldConfig[]): Set<FormlyFieldConfig> {
    const pathTo = (field: FormlyFieldConfig): FormlyFieldConfig[] =>
      field === this.field ? [] : [...pathTo(field.parent!), field];
    return new Set(fields.flatMap(pathTo));
  }

  private enableFields(): void {
    this.tree.changeVisibleFieldsState(this.field.fieldGroup, false);
    this.isSectionDisabled.set(false);
  }
}

/**
 * The definition may switch off a field or a group that its panel leaves open. Formly's own `checkExpressions` writes only
 * a result that has changed, or else the computed answers too, over those of the member.
 */
function askWhetherSwitchedOff(field: FormlyFieldConfig): void {
  conditionsOf(field).forEach(({ callback }) => callback?.(true));
}

/** By its own condition, or that of a group around it. Formly leaves the answers in a group without a key alone. */
function isSwitchedOff(field: FormlyFieldConfig): boolean {
  const { key, props, parent } = field;
  return (!!key && !!props?.disabled && conditionsOf(field).length > 0) || (!!parent && isSwitchedOff(parent));
}

/** Those that switch it off. Formly knows them by an older name too. */
function conditionsOf(field: FormlyFieldConfig): { callback?(isForced: boolean): boolean }[] {
  const expressions = Reflect.get(field, '_expressions') ?? {};
  return [expressions['props.disabled'], expressions['templateOptions.disabled']].filter(Boolean);
}

function isTyping(): boolean {
  return !!document.activeElement?.matches('input:not([type=radio], [type=checkbox]), textarea');
}

function isMissing(field: FormlyFieldConfig): boolean {
  const { props, formControl } = field;
  return !!props?.required && !!formControl && (!!Validators.required(formControl) || hasOutdatedAnswer(field));
}

/** Angular keeps no errors for a locked field. What the fund has filled in counts as right. */
function isAnsweredWrongly({ formControl }: FormlyFieldConfig): boolean {
  return !!formControl?.dirty && !!formControl.validator?.(formControl);
}
