import { Injectable } from '@angular/core';
import { type Observable, defer, firstValueFrom, timeout } from 'rxjs';
import type { Dto } from '../model/readers';

/** The database's client itself would wait for ever. */
const READ_LIMIT_MS = 20_000;

/** The one place that reads the cloud database. The app only reads there, and always whole collections. */
@Injectable({ providedIn: 'root' })
export class FirebaseService {
  private readonly keptReads = new Map<string, Promise<Dto[]>>();
  /** Kept, because even the `import()` of a loaded file lets the browser draw a whole screen before it answers. */
  private readCollection?: (name: string) => Promise<Dto[]>;

  /**
   * Emits one list, in the database's order. Each subscription reads the collection again, and errors if the read
   * fails or takes too long.
   */
  getAllDocumentsFromACollection(name: string): Observable<Dto[]> {
    return defer(async () => {
      this.readCollection ??= (await import('./cloud-database')).readCollection;
      return this.readCollection(name);
    }).pipe(timeout(READ_LIMIT_MS));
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
