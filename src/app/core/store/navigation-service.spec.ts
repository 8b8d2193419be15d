import { TestBed } from '@angular/core/testing';
import { eventually } from '@testing/eventually';
import { FlowName } from '../model/app/flow-name';
import { NavigationService } from './navigation-service';

describe('NavigationService', () => {
  it('forgets the flow, in memory and in the store', async () => {
    const service = TestBed.inject(NavigationService);
    service.setFlowName(FlowName.CEAM);
    service.setIsFromSummarizedDatasPage(true);
    await service.setCachedFlowName(FlowName.isi);
    expect([service.getFlowName(), await service.getCachedFlowName()]).toEqual([FlowName.CEAM, FlowName.isi]);

    service.resetAllDatas();
    expect([service.getFlowName(), service.getIsFromSummarizedDatasPage()]).toEqual([undefined, undefined]);
    await eventually(async () => expect(await service.getCachedFlowName()).toBeNull());
  });
});
