import { TestBed } from '@angular/core/testing';
import { lastValueFrom, toArray } from 'rxjs';
import { type LocalServer, startServer } from '@local/server';
import { environment } from '../config/environment';
import { FeatureManagerService } from './feature-manager-service';
import { FederationService } from './federation-service';
import { FirebaseService } from './firebase-service';

describe('the cloud database', () => {
  let server: LocalServer;
  const tell = (method: string, path: string, body: unknown) =>
    fetch(`${server.url}/local/${path}`, {
      method,
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
  const write = (collection: string, documents: object[]) => tell('PUT', `collections/${collection}`, documents);

  beforeAll(async () => {
    server = await startServer({ port: 0 });
    const { hostname: host, port } = new URL(server.url);
    environment.firebaseEmulator = { host, port: Number(port) };
  });

  afterAll(() => server.close());

  it('gives the data of every document of a collection, anew for each subscription', async () => {
    const documents$ = TestBed.inject(FirebaseService).getAllDocumentsFromACollection('warnings');

    await write('warnings', [{ uuids: ['a'], isDisabled: true, startMaintenance: '2024-03-05T10:15:00Z' }, {}]);
    const [first, second] = await lastValueFrom(documents$);
    expect(first).toMatchObject({ uuids: ['a'], isDisabled: true, startMaintenance: { seconds: 1709633700 } });
    expect(second).toEqual({});

    await write('warnings', []);
    expect(await lastValueFrom(documents$.pipe(toArray()))).toEqual([[]]);
  });

  it('fails when the database refuses', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined); // Firebase also prints the errors that it throws.
    await tell('POST', 'answers', { match: 'runQuery', times: 1, status: 403 });

    await expect(
      lastValueFrom(TestBed.inject(FirebaseService).getAllDocumentsFromACollection('warnings')),
    ).rejects.toMatchObject({ code: 'permission-denied' });
  });

  it('shares one read of a collection for the run, but not a failed one', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    const read = () => lastValueFrom(TestBed.inject(FirebaseService).getCollectionOncePerRun('warnings'));
    await write('warnings', [{ id: 'a' }]);
    await tell('POST', 'answers', { match: 'runQuery', times: 1, status: 403 });
    expect(await Promise.allSettled([read(), read()])).toMatchObject([{ status: 'rejected' }, { status: 'rejected' }]);

    expect((await read()).pop()).toEqual({ id: 'a' });
    await write('warnings', []);
    expect(await read()).toEqual([{ id: 'a' }]);
  });

  it('fails when no answer comes, and reads anew for the next caller', async () => {
    const read = () => lastValueFrom(TestBed.inject(FirebaseService).getCollectionOncePerRun('warnings'));
    const held = await tell('POST', 'holds', { match: 'runQuery' });
    const { id } = (await held.json()) as { id: number };
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
    const reads = Promise.allSettled([read()]);
    await tell('GET', `holds/${id}`, undefined);
    vi.advanceTimersByTime(20_000);
    vi.useRealTimers();
    expect(await reads).toMatchObject([{ status: 'rejected', reason: { name: 'TimeoutError' } }]);

    await tell('DELETE', `holds/${id}`, undefined);
    expect(await read()).toEqual([]);
  });

  it('finds features and federations by the id in their data', async () => {
    const twice = [
      { id: 'cit-scan', maxSizeInMB: 5 },
      { id: 'cit-scan', maxSizeInMB: 9 },
    ];
    await write('features-manager', [{ showTile: true }, ...twice]);
    await write('federation', [{ id: '319' }, { id: '323', name: 'a' }, { id: '323', name: 'b' }]);
    const features = TestBed.inject(FeatureManagerService);
    const federations = TestBed.inject(FederationService);

    expect(await lastValueFrom(features.getFeature('cit-scan').pipe(toArray()))).toEqual(twice);
    expect(await lastValueFrom(features.getFeature('other').pipe(toArray()))).toEqual([undefined]);
    expect(await lastValueFrom(federations.getInformationAboutOneFederation('323'))).toEqual({ id: '323', name: 'a' });
  });
});
