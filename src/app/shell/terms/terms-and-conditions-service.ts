/*
 * Reads the terms from a Firebase collection and hands the whole list on, so picking a document
 * and coping with an empty list fall to the caller.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { FirebaseService } from '@core/database/firebase-service';

/**
 * A document may lack its text, so readers need a fallback.
 */
export interface TermsAndConditions {
  /** Markup. */
  terms?: string;
}

@Injectable({ providedIn: 'root' })
export class TermsAndConditionsService {
  readonly COLLECTION_NAME = 'terms-and-conditions';

  private readonly firebaseService = inject(FirebaseService);

  /** The first document holds the terms that count. */
  getTermsAndConditions(): Observable<TermsAndConditions[]> {
    return this.firebaseService.getAllDocumentsFromACollection(this.COLLECTION_NAME);
  }
}
