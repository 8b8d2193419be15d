import { Injectable, inject } from '@angular/core';
import type { MafDetails, MafPerson } from '@core/model/maf/maf-details';
import { MemberState } from '@core/store/member-state';
import { MemberContextService } from '@shell/session/member-context-service';
import { MafService } from './maf-service';

/** One year of the household, and the member whom the pages are about if they are part of it. */
export interface MafYear {
  details: MafDetails;
  person?: MafPerson;
}

/** Hands the year that was read last to the pages that show its details. */
@Injectable({ providedIn: 'root' })
export class MobileMafService {
  private readonly mafService = inject(MafService);
  private readonly memberContextService = inject(MemberContextService);

  private readonly mafDetails = inject(MemberState).value<MafDetails>('MAF_DETAILS', { isSubject: true });
  private readonly mafPerson = inject(MemberState).value<MafPerson>('MAF_PERSON', { isSubject: true });

  /** Picks the member out of an answer and stores both, unless another member has been selected meanwhile. */
  keepYear(answer: MafDetails, selectedYear: number, niss: string): MafYear {
    const details = { ...answer, selectedYear };
    const person = this.mafService.getSelectedMafPerson(details, niss);
    if (this.memberContextService.isStillAbout(niss)) {
      this.setMafDetails(details);
      this.setMafPerson(person);
    }
    return { details, person };
  }

  getMafDetails(): MafDetails | null {
    return this.mafDetails.get();
  }

  setMafDetails(details: MafDetails | undefined): void {
    this.mafDetails.set(details ?? null);
  }

  getMafPerson(): MafPerson | null {
    return this.mafPerson.get();
  }

  setMafPerson(person: MafPerson | undefined): void {
    this.mafPerson.set(person ?? null);
  }
}
