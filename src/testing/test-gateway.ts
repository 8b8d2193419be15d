import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { localConfiguration } from '@local/configuration';
import { startServer } from '@local/server';
import type { KeloCoreModuleConfig } from '@core/config/kelo-core-module-config';
import { ConstantsService } from '@core/config/constants-service';
import {
  ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE,
  type TokenPair,
} from '@core/store/access-persistant-memory-shared-service';
import { provideGateway } from '@core/gateway/provide-gateway';

interface SeenRequest {
  method: string;
  address: string;
  headers: Record<string, string>;
  body: unknown;
}

/** For tests: the stand-in server, and the app's own way to it through all gateway stages. */
export class TestGateway {
  private constructor(
    readonly url: string,
    readonly close: () => Promise<void>,
  ) {}

  static async start(): Promise<TestGateway> {
    const { url, close } = await startServer({ port: 0 });
    return new TestGateway(url, close);
  }

  /** Call it before each test. `changes` replace values of the configuration. */
  async connect(changes: Partial<KeloCoreModuleConfig> = {}, tokens: TokenPair | null = TOKENS): Promise<void> {
    await this.call('POST', 'reset');
    TestBed.configureTestingModule({
      providers: [
        provideGateway(),
        { provide: ConstantsService, useValue: { configuration: { ...localConfiguration(this.url), ...changes } } },
        { provide: ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE, useValue: { getTokensInMemory: () => of(tokens) } },
      ],
    });
  }

  /** What the server is to answer; see `local/answers.ts`. */
  async answer(answer: { match: string } & Record<string, unknown>): Promise<void> {
    await this.call('POST', 'answers', answer);
  }

  async requests(): Promise<SeenRequest[]> {
    return (await this.call('GET', 'requests')).json();
  }

  private call(method: string, path: string, body?: unknown): Promise<Response> {
    const headers = { 'Content-Type': 'application/json' };
    return fetch(`${this.url}/local/${path}`, { method, headers, body: JSON.stringify(body) });
  }
}

const TOKENS: TokenPair = { accessToken: 'access', refreshToken: 'refresh' };
