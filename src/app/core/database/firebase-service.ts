import { Injectable } from '@angular/core';
import { type Observable, defer } from 'rxjs';
import type { Dto } from '../model/readers';

/** The one place that reads the cloud database. The app only reads there, and always whole collections. */
@Injectable({ providedIn: 'root' })
export class FirebaseService {
  /** One list, in the database's order. Each subscription reads again; a failed read fails it. */
  getAllDocumentsFromACollection(name: string): Observable<Dto[]> {
    return defer(async () => {
      const { readCollection } = await import('./cloud-database');
      return readCollection(name);
    });
  }
}
