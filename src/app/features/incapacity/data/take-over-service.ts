import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError, forkJoin, from, map, mergeMap, of, toArray } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { Indemnity } from '@core/model/indemnity/indemnity';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { BimService } from '@features/personal-data/data/bim-service';
import { MafService } from '@features/personal-data/data/maf-service';
import { IndemnitiesService } from './indemnities-service';
import { checkIfIndemnityIsValid, hasRefusedStatus, isFormer } from './indemnity-rules';

/** A browser opens only six connections to the gateway, and the two limits need theirs. */
const FILES_AT_A_TIME = 4;

export interface SortedFiles {
  /** Also those that have not begun yet. */
  current: IndemnityDetails[];
  former: IndemnityDetails[];
  /** Some file could not be read. */
  isIncomplete: boolean;
}

interface ReadFile {
  position: number;
  /** Absent when the request failed or its answer was empty. */
  file?: IndemnityDetails;
}

/** Reads what the overview "Ma prise en charge" shows. */
@Injectable({ providedIn: 'root' })
export class TakeOverService {
  private readonly bimService = inject(BimService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly mafService = inject(MafService);
  private readonly translateService = inject(TranslateService);

  /** The valid files with their details, in the gateway's order. It fails only when the list itself does. */
  getFiles(niss: string): Observable<SortedFiles> {
    return this.indemnitiesService.getIndemnities(niss).pipe(
      mergeMap(files => from(files.flatMap(idToRead))),
      mergeMap((certificateId, position) => this.readFile(niss, certificateId, position), FILES_AT_A_TIME),
      toArray(),
      map(sortFiles),
    );
  }

  /** The rows "MAF" and "BIM", where the member has that right. A failed read counts as no right. */
  getLimitRows(niss: string): Observable<RowLargeData[]> {
    const year = belgianNow().getFullYear();
    return forkJoin([
      this.mafService.getMafDetails(niss, year).pipe(catchError(() => of(undefined))),
      this.bimService.getActualBimData(niss).pipe(catchError(() => of(undefined))),
    ]).pipe(
      map(([maf, bim]) => {
        const rows: RowLargeData[] = [];
        if (this.mafService.getSelectedMafPerson(maf, niss)?.access) {
          rows.push(this.limitRow('MAF', 'MY-CARE-LIST.MAF-TITLE', new Date(year, 0, 1)));
        }
        if (bim?.hasBIM) {
          rows.push(this.limitRow('BIM', 'MY-CARE-LIST.BIM-TITLE', bim.periods?.[0]?.beginDate));
        }
        return rows;
      }),
    );
  }

  private readFile(niss: string, certificateId: number, position: number): Observable<ReadFile> {
    return this.indemnitiesService.getIndemnityDetails(niss, certificateId).pipe(
      map(file => ({ position, file })),
      catchError(failure => {
        Logger.failure('IndemnityTakeOverPage - getIndemnities() - response.error', failure);
        return of({ position });
      }),
    );
  }

  private limitRow(rowId: string, label: string, since: Date | undefined): RowLargeData {
    const date = DateUtils.toNumericDate(since);
    return {
      rowId,
      label,
      description: date ? this.translateService.instant('SHARED.SINCE-THE', { date }) : null,
      rightButtonPictogram: './assets/icons/icon_arrow-right_dark.svg',
    };
  }
}

/** A refused file is never listed, so its details are not asked for. */
function idToRead(file: Indemnity): number[] {
  return file.certificateId && !hasRefusedStatus(file) ? [file.certificateId] : [];
}

function sortFiles(answers: ReadFile[]): SortedFiles {
  const files = answers
    .sort((one, other) => one.position - other.position)
    .flatMap(({ file }) => (file && checkIfIndemnityIsValid(file) ? [file] : []));
  return {
    current: files.filter(file => !isFormer(file)),
    former: files.filter(isFormer),
    isIncomplete: answers.some(({ file }) => !file),
  };
}
