import { TestBed } from '@angular/core/testing';
import { DocumentOrderType } from '../model/demand/document-order-type';
import { DemandsService } from './demands-service';
import { MemberState } from './member-state';

describe('DemandsService', () => {
  it('keeps an order over a reload, dates included, and forgets it at sign-off', () => {
    const order = { documentTag: DocumentOrderType.CIT, beginningDate: new Date(2024, 2, 5, 10) };
    expect(TestBed.inject(DemandsService).getAddressSelectionData()).toBeNull();
    TestBed.inject(DemandsService).setAddressSelectionData(order);

    TestBed.resetTestingModule();
    expect(TestBed.inject(DemandsService).getAddressSelectionData()).toEqual(order);

    TestBed.inject(MemberState).clearAll();
    expect(TestBed.inject(DemandsService).getAddressSelectionData()).toBeNull();
  });
});
