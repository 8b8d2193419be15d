import { environment } from '../config/environment';
import { LogLevel } from './log-level';
import { maskPersonalData } from './mask-personal-data';
import { printLine } from './print-line';
import { toJson } from './to-json';

export enum SeverityLevel {
  Verbose = 0,
  Information = 1,
  Warning = 2,
  Error = 3,
  Critical = 4,
}

/** Where log lines go besides the console. */
export interface LogMonitor {
  trackException(error: Error): void;
  trackTrace(message: string, severity: SeverityLevel): void;
}

/**
 * The one way to write a diagnostic line: `Logger.failure('ClassName - method() - err', failure)`.
 *
 * | call      | console (not in production) | telemetry           |
 * | `log`     | log                         | nothing             |
 * | `info`    | info                        | trace, Information  |
 * | `warning` | warn                        | trace, Warning      |
 * | `error`   | error                       | exception           |
 *
 * Personal data are masked before a line goes anywhere.
 */
export class Logger {
  static readonly showLogInConsole = !environment.production;
  private static monitor?: LogMonitor;

  static setMonitoringService(monitor: LogMonitor): void {
    this.monitor = monitor;
  }

  static error(...values: unknown[]): void {
    this.write(LogLevel.ERROR, ...values);
  }

  /** Logs what a `catch` or a failed request delivered, as an error and in full. */
  static failure(label: string, failure: unknown): void {
    this.error(label, toJson(failure));
  }

  static info(...values: unknown[]): void {
    this.write(LogLevel.INFO, ...values);
  }

  static warning(...values: unknown[]): void {
    this.write(LogLevel.WARNING, ...values);
  }

  static log(...values: unknown[]): void {
    this.write(LogLevel.TRACE, ...values);
  }

  static group(label: string): void {
    if (this.showLogInConsole) {
      console.group(label);
    }
  }

  static groupEnd(): void {
    if (this.showLogInConsole) {
      console.groupEnd();
    }
  }

  static write(level: LogLevel = LogLevel.TRACE, ...values: unknown[]): void {
    if (this.showLogInConsole) {
      printLine(level, maskPersonalData(values.map(toConsoleText).join(' ')));
    }
    const text = maskPersonalData(values.map(toTelemetryText).join(','));
    if (level === LogLevel.ERROR) {
      this.monitor?.trackException(new Error(text));
    } else if (level !== LogLevel.TRACE) {
      this.monitor?.trackTrace(text, this.toSeverityLevel(level));
    }
  }

  static toSeverityLevel(level: LogLevel): SeverityLevel {
    switch (level) {
      case LogLevel.WARNING:
        return SeverityLevel.Warning;
      case LogLevel.INFO:
        return SeverityLevel.Information;
      default:
        return SeverityLevel.Verbose;
    }
  }
}

/** Objects are printed in full and errors with their stack trace, so that a developer can see where they come from. */
function toConsoleText(value: unknown): string {
  if (value instanceof Error) {
    return value.stack ?? String(value);
  }
  return typeof value === 'string' ? value : toJson(value);
}

/**
 * Converts a value to a string; an empty value gives nothing. `String()` throws for some objects, and logging must
 * never throw.
 */
function toTelemetryText(value: unknown): string {
  try {
    return String(value ?? '');
  } catch {
    return toJson(value);
  }
}
