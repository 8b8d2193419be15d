import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ConstantsService } from '@core/config/constants-service';
import { TestForm } from '@testing/test-form';

const person = (number: number) => ({ lastName: 'Martin', firstName: `P${number}`, aggregationNumber: String(number) });
const PATCH = { id: 5, name: 'Patchy', packing: '9', type: 'Patch', aggregationNumber: '24' };

describe('the search fields of a form', () => {
  let http: HttpTestingController;
  let form: TestForm;

  TestForm.use();
  beforeEach(() => {
    vi.useFakeTimers();
    const configuration = { DATA_POWER_URL: 'U/', DATA_POWER_URL_WAL: 'W/' };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: ConstantsService, useValue: { configuration } },
      ],
    });
    http = TestBed.inject(HttpTestingController);
  });
  afterEach(() => vi.useRealTimers());

  function show(type: string, value?: unknown, props = {}): void {
    form = new TestForm([{ type, key: 'a', props }], { a: value });
  }

  function search(text: string) {
    form.paste(text);
    vi.advanceTimersByTime(500);
    return http.expectOne(() => true);
  }

  function answer(request: ReturnType<typeof search>, body: object, status = 200): void {
    request.flush(body, { status, statusText: '-' });
    form.refresh();
  }

  function scrollToTheEnd(): void {
    form.send(new Event('scroll'), form.find('[role=listbox]')[0]);
  }

  const THERAPISTS = 'U/v1/approvedproviders/alternativetherapists?page=0&nbrPerPage=25';

  it.each([
    ['osteopath', ' dr 12 ', `${THERAPISTS}&searchText=dr%2012&wantOsteos=true`],
    ['acupuncturist', '0123', `${THERAPISTS}&aggregationNumber=123&wantTacupuncteurs=true`],
    ['chiropractor', ' ', `${THERAPISTS}&wantChiros=true`],
    ['mms', 'a&b', `${THERAPISTS}&searchText=a%26b&wantMms=true`],
    ['psychologist', '71', 'U/v1/approvedproviders/psychologists/0/25?aggregationNumber=71'],
    ['diet', 'ma', 'U/v1/approvedproviders/diets/0/25?searchText=ma'],
    ['vaccin', 'vax 9', 'U/v1/medicalarticles/vaccins/0/25?searchText=vax%209&isDesensitizing=false'],
    ['allergy', '32', 'U/v1/medicalarticles/vaccins/0/25?cnk=32&isDesensitizing=true'],
    ['homeo', 'ar', 'U/v1/medicalarticles/homeopathicmedicines/0/25?searchText=ar'],
    ['diabete', 'me', 'U/v1/medicalarticles/diabetemedicines/0/25?searchText=me'],
    ['smoking', '28', 'W/v1/cst/0/25?cnk=28'],
    ['contraceptive', 'al', 'U/v1/medicalarticles/contraceptives/0/25?searchText=al'],
  ])('%s searches "%s" at %s', (type, text, address) => {
    show(type);
    expect(search(text).request.urlWithParams).toBe(address);
  });

  it.each([
    ['osteopath', { therapist: [{ ...person(1), address: 'Rue A 2', zipCode: '1040' }] }, 'Rue A 21040', 'Martin P1'],
    [
      'psychologist',
      { psychologists: [{ ...person(1), aggregationNumber: '1-2.3', zipcode: '5000' }] },
      '123 5000',
      'Martin P1',
    ],
    [
      'diet',
      { diets: [{ ...person(1), street: 'Rue A', zip: '4000', city: 'Liège' }] },
      'Rue A4000 Liège',
      'Martin P1',
    ],
    [
      'allergy',
      { vaccins: [{ id: 1, name: 'Acarex', aggregationNumber: '32', laboratory: 'Labo' }] },
      'Labo',
      'Acarex (CNK: 32)',
    ],
    ['homeo', { homeopathic: [{ name: 'Arnica', aggregationNumber: '41' }] }, 'CNK: 41', 'Arnica'],
    ['diabete', { diabete: [{ name: 'Metformine', type: 'Comprimés' }] }, 'Comprimés', 'Metformine'],
    ['smoking', [{ cnk: '28 ', denomination: 'Gomme ', conditionnement: '28 p' }], '28 p', 'Gomme (CNK: 28)'],
    ['contraceptive', { contraceptive: [PATCH] }, 'Patch - 9', 'Patchy'],
  ])('%s draws its row, and shows the chosen item', (type, body, inRow, label) => {
    show(type);
    answer(search('x'), body);
    expect(form.texts('[role=option]')[0].replace(/ /g, '')).toContain(inRow.replace(/ /g, ''));
    form.press('Enter');
    expect(form.box.value).toBe(label);
  });

  it('asks once for a pause in typing, and never shows the answer to an earlier text', () => {
    show('diet');
    form.type('m');
    vi.advanceTimersByTime(499);
    const first = search('ma');
    const second = search('mar');
    expect([first.cancelled, second.cancelled]).toEqual([true, false]);

    form.type('t');
    form.leave();
    vi.advanceTimersByTime(500);
    http.expectNone(() => true);
  });

  it('asks a failed page again, with the text of the first page, until there is no more', () => {
    show('smoking');
    const row = (rowNum: number) => ({ cnk: `${rowNum}`, denomination: 'Gomme', rowNum: `${rowNum}`, totalCount: 2 });
    answer(search('go'), [row(1)]);
    form.press('ArrowDown');
    for (const status of [503, 200]) {
      scrollToTheEnd();
      scrollToTheEnd();
      answer(http.expectOne('W/v1/cst/1/25?searchText=go'), [row(2)], status);
    }
    scrollToTheEnd();
    http.expectNone(() => true);
    expect(form.find('[role=option]')).toHaveLength(2);
  });

  it('tells a failed search from one without result', () => {
    show('diet');
    answer(search('a'), { diets: [] });
    expect(form.texts('[role=status]')).toEqual(['Aucun résultat']);
    answer(search('b'), {});
    expect(form.texts('[role=status]')[0]).toContain('Une erreur est survenue.');
  });

  it('keeps the chosen item when the box is left without a choice, and drops it by the cross', () => {
    show('diet', JSON.stringify(person(1)));
    answer(search('ma'), { diets: [person(2)] });
    form.leave();
    expect([form.box.value, form.host.form.dirty]).toEqual(['Martin P1', false]);
    form.tap('Effacer');
    expect([form.box.value, form.model]).toEqual(['', {}]);
  });

  it('shows the stored kind of contraceptive, but searches all kinds until one is chosen', () => {
    show('contraceptive', JSON.stringify(PATCH), { methodFilter: true });
    const [filter] = form.find<HTMLInputElement>('input');
    expect(filter.value).toBe('Patch');
    expect(search('a').request.urlWithParams).not.toContain('types');

    form.paste('anneau', filter);
    form.tap('Anneau');
    expect([form.model['a'], form.box.value]).toEqual(['', '']);
    expect(search('a').request.urlWithParams).toContain('&types=3');

    form.leave();
    form.tap('Effacer Type');
    expect(filter.value).toBe('Tout type de contraception');
    expect(search('a').request.urlWithParams).not.toContain('types');
  });
});
