import { Pipe, type PipeTransform } from '@angular/core';
import { titleCase } from '../title-case';

@Pipe({ name: 'titleCase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return titleCase(text);
  }
}
