import type { TimelineData } from '@ui/components/timeline/timeline-data';

/** Joins steps into one pale blue band. A single step is a disc. */
export function inOneBand(steps: TimelineData[]): TimelineData[] {
  return steps.map((step, index) => {
    if (steps.length === 1) {
      return { ...step, pictoStyle: 'solo' };
    }
    return index === 0 || index === steps.length - 1
      ? { ...step, pictoStyle: index === 0 ? 'start' : 'end', backgroundColor: 'light-accent' }
      : { ...step, pictoStyle: 'between', backgroundColorAroundTimeLine: 'light-accent' };
  });
}
