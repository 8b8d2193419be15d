import { LogLevel } from './log-level';

const OUTPUTS = {
  [LogLevel.TRACE]: 'log',
  [LogLevel.INFO]: 'info',
  [LogLevel.WARNING]: 'warn',
  [LogLevel.ERROR]: 'error',
} as const;

/** Writes to the console with the method that matches the level, so that the browser's log filters work. */
export function printLine(level: LogLevel, line: string): void {
  console[OUTPUTS[level]](line);
}
