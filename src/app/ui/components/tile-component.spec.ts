import { TestBed } from '@angular/core/testing';
import { TileComponent } from './tile-component';

it.each<[content: string | string[] | undefined, paragraphs: string[]]>([
  ['un <b>texte</b>', ['un <b>texte</b>']],
  [
    ['a', 'b', 'c'],
    ['a', 'b', 'c'],
  ],
  ['', []],
  [[], []],
  [undefined, []],
])('TileComponent shows %j as the paragraphs %j', (content, paragraphs) => {
  const fixture = TestBed.createComponent(TileComponent);
  fixture.componentRef.setInput('content', content);
  fixture.detectChanges();
  const shown: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('p')];
  expect(shown.map(({ textContent }) => textContent)).toEqual(paragraphs);
});
