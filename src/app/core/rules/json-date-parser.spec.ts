import { JsonDateParser } from './json-date-parser';

describe('JsonDateParser', () => {
  it.each([
    ['2024-03-05', new Date(Date.UTC(2024, 2, 5))],
    ['2024-03-05T10:15:00', new Date(2024, 2, 5, 10, 15)],
    ['2024-03-05 10:15', new Date(2024, 2, 5, 10, 15)],
    ['2024-03-05T10:15:00.1234567+02:00', new Date(Date.UTC(2024, 2, 5, 8, 15, 0, 123))],
    ['2024/03/05', new Date(2024, 2, 5)],
    ['2024-13-45', '2024-13-45'],
    ['2024-03-05T25:00', '2024-03-05T25:00'],
    ['2024/03/05 (x)', '2024/03/05 (x)'],
    ['2024-03-05 12:00 PST', '2024-03-05 12:00 PST'],
    ['85031500293', '85031500293'],
  ])('reads the text %s', (text, expected) => {
    expect(JsonDateParser.parse(JSON.stringify({ list: [{ text }] }))).toEqual({ list: [{ text: expected }] });
  });

  it('gives null for an absent text, for null and for anything that is not JSON', () => {
    expect([undefined, null, 'null', '{cut', ''].map(text => JsonDateParser.parse(text))).toEqual([
      null,
      null,
      null,
      null,
      null,
    ]);
  });
});
