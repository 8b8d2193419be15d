import { Injectable } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import type { GatewayErrorDetail } from './gateway-error';

/**
 * Carries notifications from the interceptors to the root component. Each stream replays its last value to new
 * subscribers.
 */
@Injectable({ providedIn: 'root' })
export class CommunicationService {
  private readonly globalErrorMessage = new BehaviorSubject<GatewayErrorDetail | null>(null);
  private readonly loadingSpinner = new BehaviorSubject(false);
  private readonly technicalErrorCode = new BehaviorSubject<number | null>(null);

  /** For failures that a card explains to the member. */
  setNewGlobalErrorMessage(detail: GatewayErrorDetail): void {
    this.globalErrorMessage.next(detail);
  }

  getGlobalErrorMessageNotifier(): Observable<GatewayErrorDetail | null> {
    return this.globalErrorMessage.asObservable();
  }

  resetsetNewGlobalErrorMessage(): void {
    this.globalErrorMessage.next(null);
  }

  notifyToggleLoadingSpinner(): void {
    this.loadingSpinner.next(!this.loadingSpinner.value);
  }

  getToggleLoadingSpinner(): Observable<boolean> {
    return this.loadingSpinner.asObservable();
  }

  /** For failures of which the member needs to know only that something went wrong. */
  triggerNewTechnicalError(code: number): void {
    this.technicalErrorCode.next(code);
  }

  getNewTechnicalErrorCodeNotifier(): Observable<number | null> {
    return this.technicalErrorCode.asObservable();
  }
}
