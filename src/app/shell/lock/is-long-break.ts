const SMALL_PAUSE_SECONDS = 900;

/** Whether the member must prove again who they are. A negative time means that the clock was put back. */
export function isLongBreak(milliseconds: number): boolean {
  return milliseconds < 0 || milliseconds > SMALL_PAUSE_SECONDS * 1000;
}
