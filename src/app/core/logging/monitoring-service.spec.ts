/*
 * Runs MonitoringService against a local server and reads back the telemetry that arrived there.
 * Calls are made both before and after the SDK has loaded, so the test also covers the queue. The
 * order matters: the user is set and cleared around a single event, and the list is compared only
 * after everything has been tracked.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { type LocalServer, startServer } from '@local/server';
import { eventually } from '@testing/eventually';
import type { Dto } from '../model/readers';
import { SeverityLevel } from './logger';
import { MonitoringService } from './monitoring-service';

describe('MonitoringService', () => {
  let server: LocalServer;

  beforeAll(async () => {
    server = await startServer({ port: 0 });
  });

  afterAll(() => server.close());

  it('sends page views, errors, traces and failed calls, without personal data', { timeout: 30_000 }, async () => {
    // The catch-all route without a component lets every navigation succeed without real pages.
    TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
    const router = TestBed.inject(Router);
    const service = TestBed.inject(MonitoringService);
    await router.navigateByUrl('/splash');

    service.init(`InstrumentationKey=00000000-0000-0000-0000-000000000000;IngestionEndpoint=${server.url}/telemetry/`);
    // An empty identifier is stored as "unknown", the user that every item is expected to carry
    // below.
    service.setDeviceId('');
    service.trackException(new Error('failed for 85031500293'));
    service.trackTrace('slow', SeverityLevel.Warning);
    // Callbacks on a promise run in the order they were added, so the two calls above have reached
    // the SDK when this line continues.
    const sdk = await service['sdk'];
    await router.navigateByUrl('/refunds?mail=secret@velora.example');
    service.setUser('somebody');
    service.trackEvent('signed in');
    service.clearUser();
    service.trackPageView('help', '/help');
    // This call succeeds, so prepareTelemetryItem drops it and it is missing from the expected
    // list. The next one fails and is kept, with its number masked.
    await fetch(`${server.url}/local/requests`);
    await fetch(`${server.url}/missing/85031500293`, { headers: { Authorization: 'secret' } });

    const items = await eventually(async () => {
      void sdk?.flush();
      const received: Dto[] = await (await fetch(`${server.url}/local/telemetry`)).json();
      // Sorting makes the comparison independent of the order of arrival.
      expect(received.map(toLine).sort()).toEqual([
        'EventData signed in',
        'ExceptionData failed for ***NISS***',
        'MessageData slow',
        'PageviewData /help',
        'PageviewData /refunds',
        'PageviewData /splash',
        `RemoteDependencyData GET ${server.url}/missing/***NISS***`,
      ]);
      return received;
    });
    expect(new Set(items.map(({ tags }) => tags['ai.user.id']))).toEqual(new Set(['unknown']));
    expect(items.filter(({ tags }) => tags['ai.user.authUserId']).map(toLine)).toEqual(['EventData signed in']);
    expect(JSON.stringify(items)).not.toMatch(/secret|85031500293/);
    expect(document.cookie).toBe('');
  });
});

/**
 * Takes the first field that is present: a page view shows its address even though it also has a
 * name, and an exception shows the message of its first entry.
 */
function toLine({ data: { baseType, baseData } }: Dto): string {
  return `${baseType} ${baseData.url ?? baseData.message ?? baseData.exceptions?.[0].message ?? baseData.data ?? baseData.name}`;
}
