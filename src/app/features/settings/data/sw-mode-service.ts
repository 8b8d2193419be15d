import { Injectable } from '@angular/core';

/** Whether the hidden animation of the technical page runs. */
@Injectable({ providedIn: 'root' })
export class SwModeService {
  private swModeEnabled = false;

  getSWMode(): boolean {
    return this.swModeEnabled;
  }

  setSWMode(value: boolean): void {
    this.swModeEnabled = value;
  }
}
