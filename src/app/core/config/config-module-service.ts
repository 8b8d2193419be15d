import { HttpBackend, HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, map, tap } from 'rxjs';
import { type Dto } from '../model/readers';
import { type KeloCoreModuleConfig, configurationToKeloCoreModuleConfig } from './kelo-core-module-config';

/** Reads the configuration file once, before the first screen exists. */
@Injectable({ providedIn: 'root' })
export class ConfigModuleService {
  /** This client bypasses the interceptors, because they need the configuration that it loads. */
  private readonly http = new HttpClient(inject(HttpBackend));
  private configuration?: KeloCoreModuleConfig;

  static readonly configurationToKeloCoreModuleConfig = configurationToKeloCoreModuleConfig;

  init(url: string): Observable<KeloCoreModuleConfig> {
    return this.http.get<Dto>(url).pipe(
      map(configurationToKeloCoreModuleConfig),
      tap(configuration => (this.configuration = configuration)),
    );
  }

  /** The configuration is not available until `init` has finished. */
  getConfig(): KeloCoreModuleConfig | undefined {
    return this.configuration;
  }
}
