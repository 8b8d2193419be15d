import { Injectable, inject } from '@angular/core';
import type { Dto } from '@core/model/readers';
import { MemberState } from '@core/store/member-state';

/** One form of one member. */
export interface FormOfMember {
  niss?: string;
  idForm: string | null;
  idDraft?: string | null;
}

/**
 * The answers of forms that were left before the gateway had them: the app locked, or a request failed. They wait in
 * memory only, for the next time that the same member opens the same form.
 */
@Injectable({ providedIn: 'root' })
export class SetAsideAnswersService {
  private readonly entries = inject(MemberState).inMemory<(FormOfMember & { ef: Dto })[]>();

  putAside(form: FormOfMember, ef: Dto): void {
    this.drop(form);
    this.entries.get()?.push({ ...form, ef });
  }

  /** Answers that were given on another document of the form are not this one's. */
  find(form: FormOfMember): Dto | undefined {
    const entry = this.entries.get()?.find(one => isSameForm(one, form));
    return (entry?.idDraft || null) === (form.idDraft || null) ? entry?.ef : undefined;
  }

  drop(form: FormOfMember): void {
    this.entries.set(this.entries.get()?.filter(one => !isSameForm(one, form)) ?? []);
  }
}

function isSameForm(one: FormOfMember, other: FormOfMember): boolean {
  return one.niss === other.niss && one.idForm === other.idForm;
}
