import { Injectable, inject } from '@angular/core';
import { MemberState } from '../store/member-state';

/** The placeholder name that a member keeps until the demo mode ends. */
export interface NissAndPerson {
  niss: string;
  firstname: string;
  name: string;
}

/** The switch of the demo mode, in which real answers are shown under placeholder names. A sign-off turns it off. */
@Injectable({ providedIn: 'root' })
export class DphttpInterceptorMockService {
  private readonly MOCK_IS_ACTIVE_SESSION_STORAGE_KEY = 'mock-is-active';
  private readonly NISS_AND_PERSON_SESSION_STORAGE_KEY = 'niss-and-person';

  private readonly memberState = inject(MemberState);
  private readonly isMockActive = this.memberState.value<boolean>(this.MOCK_IS_ACTIVE_SESSION_STORAGE_KEY);
  private readonly nissAndPersonArray = this.memberState.value<NissAndPerson[]>(
    this.NISS_AND_PERSON_SESSION_STORAGE_KEY,
  );

  getIsMockActive(): boolean {
    return this.isMockActive.get() ?? false;
  }

  /** Also forgets the placeholder names given so far. */
  setIsMockActive(flag: boolean): void {
    this.nissAndPersonArray.clear();
    this.isMockActive.set(flag);
  }

  getNissAndPersonArray(): NissAndPerson[] {
    return this.nissAndPersonArray.get() ?? [];
  }

  setNissAndPersonArray(list: NissAndPerson[]): void {
    this.nissAndPersonArray.set(list);
  }
}
