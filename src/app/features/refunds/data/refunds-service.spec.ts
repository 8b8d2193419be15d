import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { ANNE } from '@local/national-numbers';
import { RefundCategory } from '@core/model/refund/refund-category';
import { useSignedInApp } from '@testing/test-session';
import { RefundsService } from './refunds-service';

describe('RefundsService', () => {
  const gateway = useSignedInApp();

  it('counts refunds and claims of a period', async () => {
    const service = TestBed.inject(RefundsService);

    expect(
      await lastValueFrom(
        service.getAggregateRefundsCount(ANNE, RefundCategory.EAttestOngoing, '2024-01-01', '2026-03-05'),
      ),
    ).toEqual({ claimSMAInvoicesInTreatmentCount: 2, eattestCount: 3 });
    expect((await gateway.requests()).at(-1)?.address).toBe(
      `/gateway-wal/v2/health-io-family/${ANNE}/refunds/count?refundType=EAttestOngoing&begindate=2024-01-01&enddate=2026-03-05`,
    );
  });
});
