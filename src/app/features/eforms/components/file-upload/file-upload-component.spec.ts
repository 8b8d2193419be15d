import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import type { DocumentToUpload } from '@shell/documents-upload/document-to-upload';
import { MobileDocumentsUploadService } from '@shell/documents-upload/mobile-documents-upload-service';
import type { UploadAnswer } from '@shell/documents-upload/uploaded-document-service';
import { EformsFileUploadComponentService } from './eforms-file-upload-component-service';
import { FileUploadComponent } from './file-upload-component';
import { type UploadTask, UploadTaskState } from './upload-task';

const PHOTO: DocumentToUpload = { file: new Blob(['photo']), name: '1.jpg', sizeInKb: 5, isImage: true };
const DEFINITIONS = ['a', 'b'].map(type => ({ memberId: '1', type, commit: false }));

const task = (name: string, state = UploadTaskState.PROCESSED, id = name): UploadTask => ({
  name,
  state,
  sizeInBytes: 0,
  uploadResult: [{ id, fileReference: '' }],
});
const answer = (id: string) => ({ uploadedDocument: { id, fileReference: `ref-${id}` } });

describe('FileUploadComponent', () => {
  let uploads: Subject<UploadAnswer>[];
  let service: EformsFileUploadComponentService;
  const revokeObjectURL = vi.fn();

  beforeEach(() => {
    uploads = [];
    let addresses = 0;
    Object.assign(URL, { createObjectURL: () => `blob:${++addresses}`, revokeObjectURL });
    revokeObjectURL.mockClear();
    const uploadService = {
      documentsToUpload: [PHOTO],
      showActionSheetToUploadFile: (onChosen: () => void, _size: number, _types: string[], setAwaited = vi.fn()) => {
        setAwaited(true);
        onChosen();
        setAwaited(false);
      },
      uploadFile: () => {
        uploads.push(new Subject());
        return uploads.at(-1);
      },
    };
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: MobileDocumentsUploadService, useValue: uploadService }],
    });
    service = TestBed.inject(EformsFileUploadComponentService);
  });

  function createList(inputs: Record<string, unknown> = {}) {
    const fixture = TestBed.createComponent(FileUploadComponent);
    Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
    const events: [string, UploadTask][] = [];
    fixture.componentRef.setInput('fileUploaded', (one: UploadTask) => events.push(['fileUploaded', one]));
    for (const name of ['fileSelected', 'fileUploadError', 'fileRemoved'] as const) {
      fixture.componentInstance[name].subscribe(one => events.push([name, one]));
    }
    fixture.detectChanges();
    return { fixture, events, names: () => events.map(([name]) => name) };
  }

  function tap(fixture: ComponentFixture<unknown>, label: string, position = 0): void {
    const host = fixture.nativeElement as HTMLElement;
    const buttons = [...host.querySelectorAll<HTMLElement>('button, ion-button')];
    buttons.filter(button => button.textContent.includes(label))[position].click();
    fixture.detectChanges();
  }
  const add = (fixture: ComponentFixture<unknown>) => tap(fixture, 'ADD');
  const remove = (fixture: ComponentFixture<unknown>, position: number) => tap(fixture, 'DELETE', position);

  const image = (number: string) => `FILE-UPLOAD-COMPONENT.DEFAULT-IMAGE-FILENAME-${number}`;
  const lost = { file: undefined, isImage: false, error: 'SHARED.FILE_NOT_FOUND' };

  it.each<[string, string[], Partial<DocumentToUpload>]>([
    [image('1'), [], {}],
    [image('4'), ['1', '3', '2b'], {}],
    ['FILE-UPLOAD-COMPONENT.DEFAULT-DOCUMENT-FILENAME-1', ['1'], lost],
    ['Scan_.pdf', ['1'], { file: new File(['scan'], 'Scan?.PDF') }],
  ])('calls the next file %s after the pictures %j', (name, numbers, changes) => {
    Object.assign(TestBed.inject(MobileDocumentsUploadService), { documentsToUpload: [{ ...PHOTO, ...changes }] });
    const { fixture, events } = createList({ initialUploadedTask: numbers.map(number => task(image(number))) });
    add(fixture);
    const state = changes.error ? UploadTaskState.IN_ERROR : UploadTaskState.TO_PROCESS;
    expect(events).toEqual([['fileSelected', expect.objectContaining({ name, state, error: changes.error })]]);
  });

  it('sends a file once for each definition, and keeps the answers in their order', () => {
    const { fixture, events, names } = createList({ uploadData: DEFINITIONS });
    add(fixture);
    uploads[1].next(answer('2'));
    uploads[1].complete();
    expect(names()).toEqual(['fileSelected']);
    uploads[0].next(answer('1'));
    uploads[0].complete();
    expect(names()).toEqual(['fileSelected', 'fileUploaded']);
    expect(events[1][1]).toMatchObject({
      state: UploadTaskState.PROCESSED,
      uploadResult: ['1', '2'].map(id => answer(id).uploadedDocument),
    });
  });

  it.each([
    ['a failure', (upload: Subject<UploadAnswer>) => upload.error({ httpCode: '500' })],
    ['an answer without the stored document', (upload: Subject<UploadAnswer>) => upload.next({} as UploadAnswer)],
  ])('takes %s of one upload as a failure of the file', (_, end) => {
    const { fixture, events, names } = createList({ uploadData: DEFINITIONS });
    add(fixture);
    end(uploads[1]);
    expect(uploads[0].observed).toBe(false);
    expect(names()).toEqual(['fileSelected', 'fileUploadError']);
    expect(events[1][1].state).toBe(UploadTaskState.IN_ERROR);
    expect(service.fileIsUploading.value).toBe(false);
  });

  it('is busy while any list of the page sends a file', () => {
    const [first, second] = [createList({ uploadData: DEFINITIONS }), createList({ uploadData: DEFINITIONS })];
    add(first.fixture);
    add(second.fixture);
    remove(first.fixture, 0);
    expect(uploads.map(({ observed }) => observed)).toEqual([false, false, true, true]);
    expect(first.events[1]).toEqual(['fileRemoved', expect.objectContaining({ uploadResult: undefined })]);
    expect(service.fileIsUploading.value).toBe(true);
    second.fixture.destroy();
    expect(uploads.some(({ observed }) => observed)).toBe(false);
    expect(service.fileIsUploading.value).toBe(false);
  });

  it('offers no further file once the maximum is there, those in error aside', () => {
    const isAddDisabled = (states: UploadTaskState[]) => {
      const initialUploadedTask = states.map((state, position) => task(String(position), state));
      const host = createList({ max: 2, initialUploadedTask }).fixture.nativeElement as HTMLElement;
      return host.querySelector('ion-button')!.disabled;
    };
    expect(isAddDisabled([UploadTaskState.PROCESSED, UploadTaskState.IN_ERROR])).toBe(false);
    expect(isAddDisabled([UploadTaskState.PROCESSED, UploadTaskState.PROCESSED])).toBe(true);
  });

  it('counts a file that the phone has yet to deliver', () => {
    const showActionSheetToUploadFile = (...args: unknown[]) => (args[3] as (isAwaited: boolean) => void)(true);
    Object.assign(TestBed.inject(MobileDocumentsUploadService), { showActionSheetToUploadFile });
    const { fixture } = createList({ max: 1 });
    add(fixture);
    expect((fixture.nativeElement as HTMLElement).querySelector('button')!.disabled).toBe(true);
  });

  it('revokes the preview URL of a deleted file, and of no other', () => {
    const previews = () => service.getFileUploadedData().map(({ previewDataUrl }) => previewDataUrl);
    const { fixture, events } = createList({ initialUploadedTask: [task('old')], uploadData: DEFINITIONS.slice(0, 1) });
    for (const id of ['1', '2', '3']) {
      add(fixture);
      uploads.at(-1)!.next(answer(id));
      uploads.at(-1)!.complete();
    }
    remove(fixture, 0);
    expect(previews()).toEqual(['blob:1', 'blob:2', 'blob:3']);
    remove(fixture, 1);
    expect(previews()).toEqual(['blob:1', 'blob:3']);

    // The form draws its fields again: the file is the same, its record a new one.
    const { uploadResult } = events[1][1];
    fixture.destroy();
    const again = createList({ initialUploadedTask: [{ ...task('first'), uploadResult }] });
    remove(again.fixture, 0);
    expect(previews()).toEqual(['blob:3']);
    service.resetFileUploadData();
    expect(revokeObjectURL.mock.calls).toEqual([['blob:2'], ['blob:1'], ['blob:3']]);
  });
});
