import { environment } from '../config/environment';

/** Packages write to the console without `Logger`. In production their plain lines must not reach the phone's log. */
export function silencePlainLog(): void {
  if (environment.production) {
    console.log = () => undefined;
  }
}
