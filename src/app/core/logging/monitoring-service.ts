import { Injectable, NgZone, inject } from '@angular/core';
import { Router } from '@angular/router';
import type { ApplicationInsights } from '@microsoft/applicationinsights-web';
import { type LogMonitor, Logger, type SeverityLevel } from './logger';
import { prepareTelemetryItem } from './prepare-telemetry-item';
import { toJson } from './to-json';

/**
 * Sends errors, warnings, information, page views and failed calls to Application Insights. Without a connection string
 * it does nothing. The SDK is large and loads after the start; items tracked before that are queued.
 */
@Injectable({ providedIn: 'root' })
export class MonitoringService implements LogMonitor {
  private readonly router = inject(Router);
  private readonly ngZone = inject(NgZone);
  private sdk?: Promise<ApplicationInsights | undefined>;
  private userId?: string;

  init(connectionString: string): void {
    if (connectionString) {
      // The SDK runs its own timers. Inside Angular's zone each of them would trigger change detection.
      this.sdk = this.ngZone.runOutsideAngular(() => this.start(connectionString));
    }
  }

  /** From now on every telemetry item has the device identifier as its user. */
  setDeviceId(identifier: string): void {
    this.userId = identifier || 'unknown';
  }

  trackException(error: Error): void {
    this.use(sdk => sdk.trackException({ exception: error }));
  }

  trackTrace(message: string, severity: SeverityLevel): void {
    this.use(sdk => sdk.trackTrace({ message, severityLevel: severity }));
  }

  trackEvent(name: string, properties?: Record<string, unknown>): void {
    this.use(sdk => sdk.trackEvent({ name }, properties));
  }

  trackPageView(name: string, address: string): void {
    this.use(sdk => sdk.trackPageView({ name, uri: address }));
  }

  setUser(identifier: string): void {
    this.use(sdk => sdk.setAuthenticatedUserContext(identifier));
  }

  clearUser(): void {
    this.use(sdk => sdk.clearAuthenticatedUserContext());
  }

  private async start(connectionString: string): Promise<ApplicationInsights | undefined> {
    try {
      const { startApplicationInsights } = await import('./application-insights');
      return startApplicationInsights(connectionString, this.router, item => prepareTelemetryItem(item, this.userId));
    } catch (failure) {
      Logger.warning('MonitoringService - start() - no telemetry in this run', toJson(failure));
      return undefined;
    }
  }

  private use(action: (sdk: ApplicationInsights) => void): void {
    void this.sdk?.then(sdk => sdk && action(sdk));
  }
}
