import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import { TimelineComponent } from './timeline-component';
import type { TimelineData } from './timeline-data';

describe('TimelineComponent', () => {
  it.each([
    [undefined, 'C08A'],
    ['alternative', 'C08C'],
    ['white', ''],
  ])('gives a button of style %j the look "%s", and link and button one action', (buttonStyle, look) => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const fixture = TestBed.createComponent(TimelineComponent);
    const buttonAction = { action: ButtonAction.MODAL };
    const data = { link: 'Voir', buttonContent: 'Envoyer', buttonStyle, buttonAction } as TimelineData;
    const reported: unknown[] = [];
    fixture.componentInstance.linkClickedEvent.subscribe(action => reported.push('link', action));
    fixture.componentInstance.buttonClickedEvent.subscribe(action => reported.push('button', action));
    fixture.componentRef.setInput('data', data);
    fixture.detectChanges();

    const [link, button]: HTMLElement[] = fixture.nativeElement.querySelectorAll('button, ion-button');
    link.click();
    button.click();
    expect(reported).toEqual(['link', buttonAction, 'button', buttonAction]);
    expect(/C08\w/.exec(button.className)?.[0] ?? '').toBe(look);
  });
});
