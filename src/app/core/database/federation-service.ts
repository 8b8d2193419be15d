import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import type { Dto } from '../model/readers';
import { FirebaseService } from './firebase-service';

@Injectable({ providedIn: 'root' })
export class FederationService {
  readonly COLLECTION_NAME = 'federation';

  private readonly firebaseService = inject(FirebaseService);

  getInformationAboutAllFederations(): Observable<Dto[]> {
    return this.firebaseService.getAllDocumentsFromACollection(this.COLLECTION_NAME);
  }

  getInformationAboutOneFederation(id: string): Observable<Dto | undefined> {
    return this.getInformationAboutAllFederations().pipe(
      map(federations => federations.find(federation => federation['id'] === id)),
    );
  }
}
