import type { Type } from '@angular/core';

/** A screen to show in the modal container. */
export interface ModalStep {
  component: Type<unknown>;
  /** The inputs of the screen, by name. */
  componentProps?: Record<string, unknown>;
  /** The heights that a bottom sheet can be dragged between, as fractions of the screen. */
  breakpoints?: number[];
  /** The height at which the sheet opens. */
  initialBreakpoint?: number;
  /** For error cards and the dialogs of the pages that need no PIN. No other step opens while the app is locked. */
  opensWhileLocked?: boolean;
}

/** A step that has closed, with the value that it returned. */
export interface LeftModalStep {
  step: ModalStep;
  value: unknown;
}
