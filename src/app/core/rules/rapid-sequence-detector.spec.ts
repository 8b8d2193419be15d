import { TestBed } from '@angular/core/testing';
import { DELAY, RapidSequenceDetector, SEQUENCE_SIZE } from './rapid-sequence-detector';

describe('RapidSequenceDetector', () => {
  const create = (sequenceSize: number, delay: number) =>
    TestBed.configureTestingModule({
      providers: [
        RapidSequenceDetector,
        { provide: SEQUENCE_SIZE, useValue: sequenceSize },
        { provide: DELAY, useValue: delay },
      ],
    }).inject(RapidSequenceDetector);

  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('reports ten quick taps once; a pause starts the count again', () => {
    const detector = create(10, 500);
    const report = vi.fn();
    detector.sequence$().subscribe(report);
    const tap = (times: number, pause: number) => {
      for (let count = 0; count < times; count++) {
        detector.triggerEvent();
        vi.advanceTimersByTime(pause);
      }
    };

    tap(10, 400);
    expect(report).toHaveBeenCalledTimes(1);
    tap(8, 400);
    tap(1, 600);
    tap(9, 400);
    expect(report).toHaveBeenCalledTimes(1);
    tap(1, 400);
    expect(report).toHaveBeenCalledTimes(2);
  });

  it('refuses a size or a delay below 1', () => {
    expect(() => create(0, 500)).toThrow('Invalid value for sequenceSize or delay (<1)');
  });
});
