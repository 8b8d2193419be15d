import { Injectable, inject } from '@angular/core';
import { type Observable, defaultIfEmpty, mergeMap } from 'rxjs';
import { FirebaseService } from './firebase-service';

/** A feature that the fund switches on and off without a new version of the app. Any field may be missing. */
export interface Feature {
  id?: string;
  /** Whether home shows the card that leads to the feature. */
  showTile?: boolean;
  enabledOnIOS?: boolean;
  enabledOnAndroid?: boolean;
  allowedMimeTypes?: string[];
  maxSizeInMB?: number;
}

@Injectable({ providedIn: 'root' })
export class FeatureManagerService {
  readonly COLLECTION_NAME = 'features-manager';

  private readonly firebaseService = inject(FirebaseService);

  getFeatures(): Observable<Feature[]> {
    return this.firebaseService.getAllDocumentsFromACollection(this.COLLECTION_NAME);
  }

  /** Emits once for each document with this `id`, or one empty value when there is none. */
  getFeature(id: string): Observable<Feature | undefined> {
    return this.getFeatures().pipe(
      mergeMap(features => features.filter(feature => feature.id === id)),
      defaultIfEmpty(undefined),
    );
  }
}
