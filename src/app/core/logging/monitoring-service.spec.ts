import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { type LocalServer, startServer } from '../../../../local/server';
import { MonitoringService } from './monitoring-service';
import { SeverityLevel } from './logger';

describe('MonitoringService', () => {
  let server: LocalServer;
  beforeAll(async () => { server = await startServer({ port: 0 }); });
  afterAll(() => server.close());

  it('x', { timeout: 60000 }, async () => { const cp: any = await import('node:child_process'); const T=Date.now(); const lap=(x: string)=>console.log('LAP', x, Date.now()-T);
    TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
    const service = TestBed.inject(MonitoringService);
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/splash');
    service.init(`InstrumentationKey=00000000-0000-0000-0000-000000000000;IngestionEndpoint=${server.url}/telemetry/`);
    service.setDeviceId('phone');
    service.trackException(new Error('boom 85031500293'));
    service.trackTrace('hello', SeverityLevel.Warning);
    lap('init'); await service['sdk']; lap('sdk');
    await router.navigateByUrl('/refunds/85031500293?code=abc');
    await router.navigateByUrl('/home');
    await fetch(`${server.url}/gateway/v1/members/85031500293`, {headers: {Authorization: 'Bearer abc'}}).then(r => console.log(r.status));
    await new Promise<void>(resolve => { const x = new XMLHttpRequest(); x.open('GET', `${server.url}/gateway/v1/xhr/85031500293`); x.onloadend = () => resolve(); x.send(); });
    await fetch(`${server.url}/assets/config/config.json`).then(r => console.log(r.status));
    lap('calls'); console.log('A', Date.now()%100000); for (let i=0;i<10;i++) { await new Promise(r => setTimeout(r, 50)); console.log(i, Date.now()%100000);}
    console.log('before flush'); void (await service['sdk'])?.flush();
    await new Promise(r => setTimeout(r, 1000));
    const items = await (await fetch(`${server.url}/local/telemetry`)).json();
    console.log(JSON.stringify(items, null, 1));
    console.log(JSON.stringify((await (await fetch(`${server.url}/local/requests`)).json()).map((r: any) => r.method + r.address)));
  });
});
