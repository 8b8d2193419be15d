/*
 * Checks that a tap reaches the output of RowCallToActionComponent exactly once, wherever on the
 * row it lands. Each case clicks a different element and relies on the click bubbling up to the
 * host, whose handler emits the record's buttonAction.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import { RowCallToActionComponent } from './row-call-to-action-component';
import type { RowCallToActionData } from './row-call-to-action-data';

describe('RowCallToActionComponent', () => {
  const buttonAction = { action: ButtonAction.DISCONNECT };

  beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService()] }));

  it.each<[what: string, data: RowCallToActionData, button: string]>([
    ['its button', { button: 'Quitter' }, 'ion-button'],
    ['its button at work', { button: 'Quitter', buttonIsLoading: true }, 'ion-button'],
    ['the pictogram of a button without a label', { rightPicto: 'arrow.svg' }, 'ion-button img'],
    ['the row, which is the button when it has none', {}, '[role=button]'],
  ])('reports a tap on %s once', (_what, data, button) => {
    const fixture = TestBed.createComponent(RowCallToActionComponent);
    const listener = vi.fn();
    fixture.componentInstance.buttonTappedEvent.subscribe(listener);
    fixture.componentRef.setInput('data', { text: 'Anne', buttonAction, ...data });
    fixture.detectChanges();
    const row: HTMLElement = fixture.nativeElement;
    // Counts both kinds of control together: the row must give up its button role as soon as it
    // contains an ion-button.
    expect(row.querySelectorAll('ion-button, [role=button]')).toHaveLength(1);
    row.querySelector<HTMLElement>(button)!.click();
    // The count matters as much as the value: a handler added to the inner button would report the
    // same tap a second time, because the click goes on to the host.
    expect(listener).toHaveBeenCalledExactlyOnceWith(buttonAction);
  });
});
