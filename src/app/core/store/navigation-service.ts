import { Injectable, inject } from '@angular/core';
import { Logger } from '../logging/logger';
import type { FlowName } from '../model/app/flow-name';
import { StorageKey } from '../model/app/storage-key';
import { MemberState } from './member-state';
import { StorageService } from './storage-service';

/** Remembers in which flow a screen that several flows share was entered, so that it knows where to go next. */
@Injectable({ providedIn: 'root' })
export class NavigationService {
  private readonly storageService = inject(StorageService);
  private readonly flowName = inject(MemberState).value<FlowName>('flow-name', { isSubject: true });
  private readonly isFromSummarizedDatasPage = inject(MemberState).inMemory<boolean>({ isSubject: true });

  /** A flow never begins with a screen that was opened from the summary of another one. */
  setFlowName(name: FlowName | undefined): void {
    this.flowName.set(name ?? null);
    this.isFromSummarizedDatasPage.clear();
  }

  getFlowName(): FlowName | undefined {
    return this.flowName.get() ?? undefined;
  }

  /** Marks an editing screen that was opened from a summary, so that it returns there. */
  setIsFromSummarizedDatasPage(flag: boolean | undefined): void {
    this.isFromSummarizedDatasPage.set(flag ?? null);
  }

  getIsFromSummarizedDatasPage(): boolean | undefined {
    return this.isFromSummarizedDatasPage.get() ?? undefined;
  }

  async getCachedFlowName(): Promise<FlowName | null> {
    return (await this.storageService.getKey(StorageKey.flowName)) as FlowName | null;
  }

  async setCachedFlowName(name: FlowName): Promise<void> {
    await this.storageService.setKey(StorageKey.flowName, name);
  }

  resetAllDatas(): void {
    this.flowName.clear();
    this.isFromSummarizedDatasPage.clear();
    this.storageService
      .removeKey(StorageKey.flowName)
      .catch(failure => Logger.failure('NavigationService - resetAllDatas() - err', failure));
  }
}
