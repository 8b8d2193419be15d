/** The longest time in the background after which the app does not lock. */
export const smallPauseSeconds = 900;

/** Whether the member must prove again who they are. A negative time means that the clock was put back. */
function isLongBreak(milliseconds: number): boolean {
  return milliseconds < 0 || milliseconds > smallPauseSeconds * 1000;
}

/**
 * Gives a function that tells whether a long break has passed since this call. It reads two clocks: anybody can set the
 * phone's own, and the other one may stand still while the phone sleeps.
 */
export function startBreakTimer(): () => boolean {
  const [date, tick] = [Date.now(), performance.now()];
  return () => isLongBreak(Date.now() - date) || isLongBreak(performance.now() - tick);
}
