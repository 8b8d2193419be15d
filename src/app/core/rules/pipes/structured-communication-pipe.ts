import { Injectable, Pipe, type PipeTransform } from '@angular/core';

/** The reference of a Belgian bank transfer: "+++123/4567/89012+++" for its twelve digits, and back with `strip`. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'structuredCommunication' })
export class StructuredCommunicationPipe implements PipeTransform {
  transform(communication: string | null | undefined, strip = false): string {
    if (!communication) {
      return '';
    }
    return strip
      ? communication.replace(/[/+]/g, '')
      : `+++${communication.slice(0, 3)}/${communication.slice(3, 7)}/${communication.slice(7)}+++`;
  }
}
