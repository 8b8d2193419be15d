/*
 * Checks the mandates from the gateway's data to what a member sees. The first tests feed
 * mandateRows into the real template component and compare the French row texts, so they cover the
 * choice between mandate, creation and maintenance rows. The others call scopeToShow and
 * mandateDetails directly, without rendering.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { useFrench } from '@testing/test-texts';
import { MandateKind } from '@core/model/member/mandate-kind';
import { MandateStatus } from '@core/model/member/mandate-status';
import { BankAccountsTemplateComponent } from '../components/bank-accounts-template-component';
import { mandateRows } from './bank-accounts-rows';
import { MUTUALITY_MANDATE, SMA_MANDATE, mandateDetails, scopeToShow } from './bank-mandates';
import type { BankMandatesData } from './bank-mandates-service';

/**
 * Has no IBAN, owner or periodicity, so its details come down to the single block with its
 * reference.
 */
const CLOSED = { scope: MandateKind.AC319, status: MandateStatus.Closed, mandate: 'OLD', productionDate: '20200101' };
const OPEN_SMA = { scope: MandateKind.SMA, status: MandateStatus.Opened };
const REQUESTED = { lastSupplInsuranceMandateSubmission: '2026-03-05T09:05:00' };

describe('Mandates', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular()] }));
  const translate = useFrench();

  // Renders the template with the rows for this data and returns the trimmed text of each mandate
  // row, in page order.
  function texts(data: Partial<BankMandatesData>, isTitular: boolean, hasSmaContract: boolean): string[] {
    // The component's input has another name than the field, and setInput goes by name, so the
    // period is taken out and passed separately.
    const { maintenancePeriod, ...rows } = mandateRows({ items: [], ...data });
    const inputs = { ...rows, nightlyMaintenancePeriod: maintenancePeriod, hasSmaContract, readonly: !isTitular };
    const fixture = TestBed.createComponent(BankAccountsTemplateComponent);
    Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
    fixture.detectChanges();
    // The mandates are read from the last row group on the page, so a group added after it would
    // break these tests.
    const mandates = fixture.debugElement.queryAll(By.css('app-row-group')).at(-1)!;
    return mandates.queryAll(By.css('app-row-large')).map(row => row.nativeElement.textContent.trim());
  }

  // The three cases are a full time, midnight without minutes, and no known end. The open SMA
  // mandate in the data must not show through during maintenance, and without an SMA contract one
  // row remains.
  it.each([
    [{ endHour: 6, endMinutes: 5 }, /à 6h05$/],
    [{ endHour: 0 }, /à 0h$/],
    [null, /Maintenance de nuit en cours$/],
  ])('give way to the maintenance that ends at %o', (maintenancePeriod, expected) => {
    const data = { items: [OPEN_SMA], isOngoingNightlyMaintenance: true, maintenancePeriod };
    expect(texts(data, true, true)).toEqual([expect.stringMatching(expected), expect.stringMatching(expected)]);
    expect(texts(data, true, false)).toHaveLength(1);
  });

  // A closed mandate does not block a new one. An open SMA mandate takes the place of its creation
  // row, and someone who is no titular gets the message that there is none instead of an offer.
  it.each([
    [[CLOSED], true, false, ['mes cotisations']],
    [[CLOSED], true, true, ['mes cotisations', 'mes primes']],
    [[OPEN_SMA], true, true, ['Domiciliation Velora Assurances', 'mes cotisations']],
    [[CLOSED], false, true, ['Aucune domiciliation']],
  ])('can be created only by a titular who lacks an open one (%#)', (items, isTitular, hasSmaContract, expected) => {
    expect(texts({ items }, isTitular, hasSmaContract)).toEqual(expected.map(text => expect.stringContaining(text)));
  });

  it('have a page for an open mandate or a request, in the scope of the federation', () => {
    const data = { items: [CLOSED], ...REQUESTED };
    // The closed AC319 mandate does not count as open, so the request decides and its scope
    // follows the federation: 323 gives AC323.
    expect([319, 323].map(federation => scopeToShow(data, MUTUALITY_MANDATE, federation))).toEqual(['AC319', 'AC323']);
    expect(scopeToShow(data, SMA_MANDATE, 319)).toBeUndefined();
    expect(mandateDetails(data, 'SMA', translate)).toBeUndefined();
  });

  it('do not call a closed mandate active, and escape the account of the last request', () => {
    const details = { lastSupplInsuranceMandateSubmissionDetails: { IBAN: '<b>', PeriodicityInMonths: 12 } };
    // One card only: the closed mandate gets no start card although its date is readable, and the
    // 12 months of the request become "tous les ans".
    const { cards, blocks } = mandateDetails({ items: [CLOSED], ...REQUESTED, ...details }, 'AC319', translate)!;
    expect(cards).toMatchObject([{ text: expect.stringMatching(/05\/03\/2026 à 09:05.*&lt;b&gt; tous les ans\.$/) }]);
    expect(blocks.map(({ row }) => row.label)).toEqual(['OLD']);
  });
});
