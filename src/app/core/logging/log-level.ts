/**
 * Decides in `Logger.write` whether telemetry gets an exception, a trace or nothing.
 */
export enum LogLevel {
  INFO = 'INFO',
  WARNING = 'WARNING',
  ERROR = 'ERROR',
  TRACE = 'TRACE',
}
