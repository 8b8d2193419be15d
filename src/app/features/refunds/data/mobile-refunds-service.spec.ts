/*
 * Checks that opening a refund stores its navigation data and picks the screen by refund type.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { ANNE } from '@local/national-numbers';
import { RefundType } from '@core/model/refund/refund-type';
import { useApp } from '@testing/test-session';
import { MobileRefundsService } from './mobile-refunds-service';
import { RefundsService } from './refunds-service';

describe('MobileRefundsService', () => {
  useApp();

  it.each([
    [RefundType.BenefitsCash, '/indemnity/refund-detail'],
    [RefundType.EAttest, '/refunds/refund-details'],
  ])('stores a refund of type %i and opens %s', (refundType, route) => {
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    // There are no refund details here, so the first case also fixes that an indemnity without
    // them counts as paid and gets the indemnity screen.
    const data = { uniqueIdentifier: 'MTIzIGE=', refundType, affiliateNiss: ANNE };
    TestBed.inject(MobileRefundsService).goToRefundDetails(data);
    // Comes second on purpose of the checks below: a call without data must neither navigate nor
    // replace what the first call stored.
    TestBed.inject(MobileRefundsService).goToRefundDetails(undefined);
    expect(navigate).toHaveBeenCalledExactlyOnceWith(route);
    expect(TestBed.inject(RefundsService).getRefundDetailsNavigationData()).toBe(data);
  });
});
