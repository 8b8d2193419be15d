import { LogLevel } from './log-level';

const OUTPUTS = {
  [LogLevel.TRACE]: 'log',
  [LogLevel.INFO]: 'info',
  [LogLevel.WARNING]: 'warn',
  [LogLevel.ERROR]: 'error',
} as const;

/** Writes to the console, at the level that its filters know. */
export function printLine(level: LogLevel, line: string): void {
  console[OUTPUTS[level]](line);
}
