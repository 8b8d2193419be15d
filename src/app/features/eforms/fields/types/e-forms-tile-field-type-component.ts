import { Component } from '@angular/core';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';
import { TileComponent } from '@ui/components/tile-component';
import { isAllowedImage } from '../../data/pictogram-path';

/** Shows its value, a text or a list of texts, and never changes it. */
@Component({
  selector: 'app-e-forms-tile-field-type',
  imports: [TileComponent],
  template: `<app-tile [content]="formControl.value" [type]="tileType" />`,
})
export class EFormsTileFieldTypeComponent extends FieldType<FieldTypeConfig> {
  /** The tile takes every type but "info" for the address of a picture. */
  protected get tileType(): string {
    const type: unknown = this.props['tileType'];
    return type === 'info' || isAllowedImage(type) ? type : '';
  }
}
