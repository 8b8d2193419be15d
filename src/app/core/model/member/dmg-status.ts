/** State of a member's global medical file (DMG). */
export enum DmgStatus {
  inOrder = 1,
  soonExpired = 2,
  expired = 3,
  /** Small children need no file yet. */
  under3Years = 4,
}
