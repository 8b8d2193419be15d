/*
 * Builds a line from the level, the local time and the message, masks it, stores it and then
 * prints it if the console is switched on. The methods named after a level all go through `log`,
 * so masking comes before both storing and printing. The list and the settings are static and
 * therefore shared by all instances.
 */
import { formatISO9075 } from 'date-fns';
import { LogLevel } from './log-level';
import { maskPersonalData } from './mask-personal-data';
import { printLine } from './print-line';

interface RetainedLog {
  log: string;
  stackTrace: string;
}

/** Keeps log lines in memory, for debugging a running app. The list is emptied when it is full. */
export class RetentionLogger {
  static readonly logs: RetainedLog[] = [];
  static showLogInConsole = true;
  static logsRetentionNumber = 1000;

  error(message: string, stackTrace = ''): void {
    this.log(message, LogLevel.ERROR, stackTrace);
  }

  info(message: string, stackTrace = ''): void {
    this.log(message, LogLevel.INFO, stackTrace);
  }

  warning(message: string, stackTrace = ''): void {
    this.log(message, LogLevel.WARNING, stackTrace);
  }

  log(message: string, level = LogLevel.TRACE, stackTrace = ''): void {
    // A null message becomes empty text instead of the word "null".
    const entry = {
      log: maskPersonalData(`${level} - ${toTimestamp(new Date(Date.now()))} - ${message ?? ''}`),
      stackTrace: maskPersonalData(stackTrace),
    };
    // Lines are kept even when console output is off.
    this.retain(entry);
    if (RetentionLogger.showLogInConsole) {
      printLine(level, entry.log + entry.stackTrace);
    }
  }

  group(label: string): void {
    if (RetentionLogger.showLogInConsole) {
      console.group(label);
    }
  }

  groupEnd(): void {
    if (RetentionLogger.showLogInConsole) {
      console.groupEnd();
    }
  }

  private retain(entry: RetainedLog): void {
    const { logs, logsRetentionNumber } = RetentionLogger;
    // Without this check a limit of 0 would still keep the latest line, because the list would be
    // emptied and then pushed to.
    if (logsRetentionNumber <= 0) {
      return;
    }
    if (logs.length >= logsRetentionNumber) {
      // Empties the array in place, so code that already holds a reference to it sees the change.
      logs.length = 0;
    }
    logs.push(entry);
  }
}

/** Local time with milliseconds of two or three digits: 2024-03-05 09:04:07:08. */
function toTimestamp(date: Date): string {
  return `${formatISO9075(date)}:${String(date.getMilliseconds()).padStart(2, '0')}`;
}
