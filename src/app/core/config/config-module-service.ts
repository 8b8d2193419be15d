import { HttpBackend, HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, map, tap } from 'rxjs';
import { type Dto } from '../model/readers';
import { type KeloCoreModuleConfig, configurationToKeloCoreModuleConfig } from './kelo-core-module-config';

/** Reads the configuration file once, before the first screen exists. */
@Injectable({ providedIn: 'root' })
export class ConfigModuleService {
  /** A client of its own, straight on the transport: the gateway stages need the configuration themselves. */
  private readonly http = new HttpClient(inject(HttpBackend));
  private configuration?: KeloCoreModuleConfig;

  static readonly configurationToKeloCoreModuleConfig = configurationToKeloCoreModuleConfig;

  init(url: string): Observable<KeloCoreModuleConfig> {
    return this.http.get<Dto>(url).pipe(
      map(configurationToKeloCoreModuleConfig),
      tap(configuration => (this.configuration = configuration)),
    );
  }

  /** Nothing before `init` has delivered. */
  getConfig(): KeloCoreModuleConfig | undefined {
    return this.configuration;
  }
}
