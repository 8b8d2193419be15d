import { Injectable, Pipe, type PipeTransform } from '@angular/core';

/** "Anne-Sophie Martin" for names that the gateway writes in capitals. The framework's own pipe leaves out "Sophie". */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'titleCase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return (text ?? '').replace(/[^\s-]+/g, word => word[0].toUpperCase() + word.slice(1).toLowerCase());
  }
}
