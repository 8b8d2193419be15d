import { Injectable } from '@angular/core';
import { type Observable, defer, firstValueFrom } from 'rxjs';
import type { Dto } from '../model/readers';

/** The one place that reads the cloud database. The app only reads there, and always whole collections. */
@Injectable({ providedIn: 'root' })
export class FirebaseService {
  private readonly keptReads = new Map<string, Promise<Dto[]>>();

  /**
   * Emits one list, in the database's order. Each subscription reads the collection again, and errors if the read
   * fails.
   */
  getAllDocumentsFromACollection(name: string): Observable<Dto[]> {
    return defer(async () => {
      const { readCollection } = await import('./cloud-database');
      return readCollection(name);
    });
  }

  /**
   * For reference data that holds nothing of a member: all callers share one read for the run, unless it fails. Each
   * caller gets its own list to sort or filter, but the documents in it are shared and must not be changed.
   */
  getCollectionOncePerRun(name: string): Observable<Dto[]> {
    return defer(async () => [...(await (this.keptReads.get(name) ?? this.readAndKeep(name)))]);
  }

  private readAndKeep(name: string): Promise<Dto[]> {
    const read = firstValueFrom(this.getAllDocumentsFromACollection(name));
    this.keptReads.set(name, read);
    read.catch(() => this.keptReads.delete(name));
    return read;
  }
}
