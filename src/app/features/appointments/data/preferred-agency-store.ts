import { Injectable, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { StorageService } from '@core/store/storage-service';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';

/** The agency that the member picked last, as a row that screens show unchanged. `rowId` is its id as text. */
export type PreferredAgency = RowLargeData;

@Injectable({ providedIn: 'root' })
export class PreferredAgencyStore {
  private readonly storageService = inject(StorageService);

  /** Never fails. Each call deciphers the record, so read it once each time a page is shown. */
  async read(): Promise<PreferredAgency | null> {
    try {
      return await this.storageService.getObject<PreferredAgency>(StorageKey.preferredAgency);
    } catch (failure) {
      Logger.failure('PreferredAgencyStore - read() - err', failure);
      return null;
    }
  }

  /** The block "AGENCE SELECTIONNÉE" of the booking screens. It has no row while no agency is chosen. */
  async readAsBlock(): Promise<ListLargeGroupItem> {
    const agency = await this.read();
    return { dividerTitle: 'RENDEZVOUS.AGENCE', rowsLargeData: agency ? [agency] : [] };
  }

  async write(agency: PreferredAgency): Promise<void> {
    await this.storageService.setObject(StorageKey.preferredAgency, agency);
  }
}

export function agencyIdOf(agency: PreferredAgency | null | undefined): number | undefined {
  return agency?.rowId ? parseInt(agency.rowId, 10) : undefined;
}

/** Marks the preferred rows and moves them to the top, where the last of them comes first. */
export function withPreferredFirst(rows: RowLargeData[], isPreferred: (row: RowLargeData) => boolean): RowLargeData[] {
  const preferred = rows.filter(isPreferred).map(row => ({ ...row, rightButtonText: 'VELORA-AGENCIES.FAVORITE' }));
  return [...preferred.reverse(), ...rows.filter(row => !isPreferred(row))];
}
