/*
 * Renders one page template by itself in the TestBed and gives a test its host element, its
 * component instance and a few ways to query it. The constructor creates the fixture and passes
 * the first inputs to `set`, which ends in `refresh`, so the element is already drawn when the
 * constructor returns. Queries read the live DOM, so a test that changes data itself calls
 * `refresh` before it looks.
 */
import type { Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { SelectLengthPeriodComponent } from '@ui/components/select-length-period/select-length-period-component';

/** Renders a page template with these inputs, for unit tests. */
export class TestTemplate<T> {
  readonly element: HTMLElement;
  readonly component: T;
  private readonly fixture: ComponentFixture<T>;

  constructor(template: Type<T>, inputs: Record<string, unknown> = {}) {
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService()] });
    this.fixture = TestBed.createComponent(template);
    this.element = this.fixture.nativeElement;
    this.component = this.fixture.componentInstance;
    // The inputs go in before the first change detection, so a template with required inputs can
    // already read them there.
    this.set(inputs);
  }

  set(inputs: Record<string, unknown>): void {
    Object.entries(inputs).forEach(([name, value]) => this.fixture.componentRef.setInput(name, value));
    this.refresh();
  }

  /** Runs change detection, after a test has changed the template's record in place. */
  refresh(): void {
    // An in-place change sets no input, so nothing has marked the view yet, and `detectChanges`
    // passes over an `OnPush` view that is not marked.
    this.fixture.changeDetectorRef.markForCheck();
    this.fixture.detectChanges();
  }

  /**
   * Gives an array of what matches at this moment, empty when nothing does; later renders do not
   * change it.
   */
  find<E extends Element = HTMLElement>(selector: string): E[] {
    return [...this.element.querySelectorAll<E>(selector)];
  }

  /** The labels of the footer's buttons that can be tapped. */
  enabledButtons(): string[] {
    return this.find<HTMLIonButtonElement>('ion-footer ion-button')
      .filter(({ disabled }) => !disabled)
      .map(({ textContent }) => textContent.trim());
  }

  /**
   * Emits the period component's event directly instead of tapping through a calendar. It throws
   * when the template shows no such component, because the query then gives null.
   */
  chooseDay(isStartDate: boolean): void {
    const period: SelectLengthPeriodComponent = this.fixture.debugElement.query(
      By.directive(SelectLengthPeriodComponent),
    ).componentInstance;
    // Months count from 0, so this is 5 February 2026.
    period.ionDateTimeChangedEvent.emit({ date: new Date(2026, 1, 5), isStartDate });
    this.refresh();
  }
}
