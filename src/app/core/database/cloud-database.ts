import { initializeApp } from 'firebase/app';
import { collection, connectFirestoreEmulator, getDocs, getFirestore } from 'firebase/firestore/lite';
import { environment } from '../config/environment';
import type { Dto } from '../model/readers';

// This is the only file that imports Firebase. The SDK is large, so `FirebaseService` loads this file with `import()`.
const database = getFirestore(initializeApp(environment.firebaseConfig));
if (environment.firebaseEmulator) {
  connectFirestoreEmulator(database, environment.firebaseEmulator.host, environment.firebaseEmulator.port);
}

/** The data of every document, without the identifier that the database keeps beside them. */
export async function readCollection(name: string): Promise<Dto[]> {
  const { docs } = await getDocs(collection(database, name));
  return docs.map(document => document.data());
}
