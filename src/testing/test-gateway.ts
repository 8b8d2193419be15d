import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { localConfiguration } from '@local/configuration';
import { type LocalServer, startServer } from '@local/server';
import { StandIns } from '@local/stand-ins';
import { environment } from '@core/config/environment';
import type { KeloCoreModuleConfig } from '@core/config/kelo-core-module-config';
import { ConstantsService } from '@core/config/constants-service';
import {
  ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE,
  type TokenPair,
} from '@core/store/access-persistant-memory-shared-service';
import { provideGateway } from '@core/gateway/provide-gateway';

/** The stand-in server, which the app reaches through its real interceptors. */
export class TestGateway extends StandIns {
  private server?: LocalServer;

  static start(): Promise<TestGateway> {
    return new TestGateway('').listen();
  }

  async listen(): Promise<this> {
    this.server = await startServer({ port: 0 });
    this.url = this.server.url;
    return this;
  }

  async close(): Promise<void> {
    await this.server?.close();
  }

  /** Call it before each test. `changes` replace values of the configuration. */
  async connect(changes: Partial<KeloCoreModuleConfig> = {}, tokens: TokenPair | null = TOKENS): Promise<void> {
    await this.reset();
    TestBed.configureTestingModule({
      providers: [
        provideGateway(),
        { provide: ConstantsService, useValue: { configuration: { ...localConfiguration(this.url), ...changes } } },
        { provide: ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE, useValue: { getTokensInMemory: () => of(tokens) } },
      ],
    });
  }
}

/** Runs a stand-in server for the tests of this `describe`. Its `url` is known once they start. */
export function useGateway(): TestGateway {
  const gateway = new TestGateway('');
  beforeAll(() => gateway.listen());
  afterAll(() => gateway.close());
  return gateway;
}

/** Points the cloud database's client at the stand-in server, for the tests of this `describe`. */
export function useCloudDatabase(gateway: TestGateway): void {
  beforeAll(async () => {
    const { hostname: host, port } = new URL(gateway.url);
    environment.firebaseEmulator = { host, port: Number(port) };
    // The client is loaded beforehand, because its loading would count towards the time limit of the first read.
    await import('@core/database/cloud-database');
  });
}

const TOKENS: TokenPair = { accessToken: 'access', refreshToken: 'refresh' };
