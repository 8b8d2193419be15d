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
  private flowName?: FlowName;
  private isFromSummarizedDatasPage?: boolean;

  constructor() {
    inject(MemberState).onClear(() => this.forgetFlow());
  }

  setFlowName(name: FlowName | undefined): void {
    this.flowName = name;
  }

  getFlowName(): FlowName | undefined {
    return this.flowName;
  }

  /** Marks an editing screen that was opened from a summary, so that it returns there. */
  setIsFromSummarizedDatasPage(flag: boolean | undefined): void {
    this.isFromSummarizedDatasPage = flag;
  }

  getIsFromSummarizedDatasPage(): boolean | undefined {
    return this.isFromSummarizedDatasPage;
  }

  async getCachedFlowName(): Promise<FlowName | null> {
    return (await this.storageService.getKey(StorageKey.flowName)) as FlowName | null;
  }

  async setCachedFlowName(name: FlowName): Promise<void> {
    await this.storageService.setKey(StorageKey.flowName, name);
  }

  resetAllDatas(): void {
    this.forgetFlow();
    this.storageService
      .removeKey(StorageKey.flowName)
      .catch(failure => Logger.failure('NavigationService - resetAllDatas() - err', failure));
  }

  private forgetFlow(): void {
    this.flowName = undefined;
    this.isFromSummarizedDatasPage = undefined;
  }
}
