import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { titleCase } from '../title-case';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'titleCase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return titleCase(text);
  }
}
