import { Injectable, inject } from '@angular/core';
import type { MafDetails, MafPerson } from '@core/model/maf/maf-details';
import { MemberState } from '@core/store/member-state';
import { MafService } from './maf-service';

/** One year of the household, and the member whom the pages are about if they are part of it. */
export interface MafYear {
  details: MafDetails;
  person?: MafPerson;
}

/** Hands a year to the pages that show its details. */
@Injectable({ providedIn: 'root' })
export class MobileMafService {
  private readonly mafService = inject(MafService);

  private readonly mafDetails = inject(MemberState).value<MafDetails>('MAF_DETAILS', { isSubject: true });
  private readonly mafPerson = inject(MemberState).value<MafPerson>('MAF_PERSON', { isSubject: true });

  /** Picks the member out of an answer. */
  yearOf(answer: MafDetails, selectedYear: number, niss: string): MafYear {
    const details = { ...answer, selectedYear };
    return { details, person: this.mafService.getSelectedMafPerson(details, niss) };
  }

  setYear(year: MafYear | undefined): void {
    this.setMafDetails(year?.details);
    this.setMafPerson(year?.person);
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
