/*
 * Tests how a file is chosen and checked, once as on a phone and once as in a browser. The
 * service, its checks and the file chooser are real, while platform, feature, camera and sheet are
 * replaced by doubles. `startOn` has to run before a test uses `service`, which is why both groups
 * call it in `beforeEach`. Two tests build a real `ChoiceSheet` by hand, because the injector
 * would give them the double.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ModalController } from '@ionic/angular/standalone';
import { actionSheetController } from '@ionic/core/components';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { type Feature, FeatureManagerService } from '@core/database/feature-manager-service';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeCamera } from '@core/device/native-camera';
import { ChoiceSheet } from './choice-sheet';
import { MobileDocumentsUploadService } from './mobile-documents-upload-service';

const MEGABYTE = 1024 * 1024;
const NOT_FOUND = 'SHARED.FILE_NOT_FOUND';
/**
 * The keys share a prefix, so `SIZE` holds "FILE-UPLOAD-SERVICE.FILE-ERROR-SIZE".
 */
const [EMPTY, SIZE, TYPE] = ['EMPTY', 'FILE-ERROR-SIZE', 'FILE-ERROR-TYPE'].map(key => `FILE-UPLOAD-SERVICE.${key}`);

describe('MobileDocumentsUploadService', () => {
  const takePhoto = vi.fn();
  const getFeature = vi.fn();
  let service: MobileDocumentsUploadService;

  // The place decides `checkIfWeAreOnARealDevice`, and with it whether a plain file goes through
  // the sheet or straight to the chooser. The platform is Android in both cases, which the feature
  // test relies on.
  function startOn(place: 'phone' | 'browser'): void {
    // This sheet picks an entry at once. The file sheet has the first key, so its camera runs; the
    // certificate sheet names its camera differently, so the lookup falls through to its file
    // chooser.
    const open = async (_header: string, choices: Record<string, () => void>) =>
      (choices['FILE-UPLOAD-SERVICE.MENU.TAKE-PICTURE'] ?? choices['CERTIFICATE-SCAN-MENU.SELECT-DOCUMENT'])();
    const platform = { platformIsIOS: () => false, platformIsAndroid: () => true };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: MobileDataService, useValue: { ...platform, checkIfWeAreOnARealDevice: () => place === 'phone' } },
        { provide: FeatureManagerService, useValue: { getFeature } },
        { provide: NativeCamera, useValue: Object.assign(new NativeCamera(), { takePhoto }) },
        { provide: ChoiceSheet, useValue: { open } },
        { provide: ModalController, useValue: {} },
      ],
    });
    service = TestBed.inject(MobileDocumentsUploadService);
  }

  afterEach(() => {
    // A test that fails halfway would otherwise leave its spies and its `fetch` to the next one.
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  describe('on a phone', () => {
    beforeEach(() => startOn('phone'));

    it.each([
      ['file:///cache/IMG_1.JPG', 15 * MEGABYTE, undefined],
      ['file:///cache/IMG_1.JPG', 15 * MEGABYTE + 1, SIZE],
      ['content://media/IMG_1.png', 0, EMPTY],
      ['file:///cache/IMG_1', 1, TYPE],
      ['file:///cache/gone.jpg', null, NOT_FOUND],
      ['file://cache/IMG_1.jpg', 1, NOT_FOUND],
      ['https://elsewhere.example/IMG_1.jpg', 1, NOT_FOUND],
    ])('checks the photo %s of %s bytes: %s', async (path, size, error) => {
      // A size of null means that the file cannot be read: `fetch` then answers with `ok: false`,
      // and the blob is never asked for.
      const blob = async () => new Blob([new Uint8Array(size ?? 0)]);
      vi.stubGlobal('fetch', async () => ({ ok: size !== null, blob }));
      takePhoto.mockResolvedValue({ path, webPath: '/photo' });

      // Resolved by `onChosen`, which comes for failed checks too. If the service did not call it,
      // the test would run into its time limit.
      await new Promise<void>(resolve => void service.showActionSheetToUploadFile(resolve));

      // A picture that fails leaves neither its file nor its name behind, just the message.
      expect(service.documentsToUpload).toEqual([
        error
          ? { name: '', sizeInKb: 0, isImage: false, error }
          : { file: expect.any(Blob), name: 'IMG_1.JPG', sizeInKb: size, isImage: true },
      ]);
      // The fetched blob has no type. The service takes it from the extension, and "JPG" in
      // capitals has to work as well.
      expect(service.documentsToUpload[0].file?.type).toBe(error ? undefined : 'image/jpeg');
    });
  });

  describe('in a browser', () => {
    beforeEach(() => startOn('browser'));

    /** The member's answer to the next file chooser. */
    function choose(file: File | undefined): void {
      // Applies to one click, so `choose` must be called again before the next file chooser opens.
      vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementationOnce(function (this: HTMLInputElement) {
        // The `files` of an input cannot simply be assigned a plain array, so the property is
        // defined anew on this one element, before the event that makes the chooser read it.
        Object.defineProperty(this, 'files', { value: file && [file] });
        this.dispatchEvent(new Event(file ? 'change' : 'cancel'));
      });
    }

    // Without a limit of its own a choice gets the service's 15 MB, so 11 MB passes there and
    // fails at 10. The empty text file fails for its type, not its size, because the type is
    // checked first.
    it.each([
      ['image/jpg', 11, undefined, undefined],
      ['image/jpg', 11, 10, SIZE],
      ['application/pdf', 0, undefined, EMPTY],
      ['text/plain', 0, undefined, TYPE],
    ])('checks a file of type %s and %i MB, %s MB allowed: %s', async (type, megabytes, limit, error) => {
      const file = new File([new Uint8Array(megabytes * MEGABYTE)], 'scan', { type });
      choose(file);
      await new Promise<void>(resolve => void service.showActionSheetToUploadFile(resolve, limit));
      // Unlike a picture of the phone, a file from the chooser is kept with its name and size even
      // when a check fails.
      expect(service.documentsToUpload).toMatchObject([{ file, name: 'scan', sizeInKb: file.size }]);
      expect(service.documentsToUpload[0].error).toBe(error);
    });

    it('tells that a file chooser has been opened, until a caller sets that back', async () => {
      expect(service.getIsOperating()).toBe(false);
      // Cancelling does not reset the flag either; that is left to the caller.
      choose(undefined);
      await service.showActionSheetToUploadFile(vi.fn());
      expect(service.getIsOperating()).toBe(true);
      service.setIsOperating(false);
      expect(service.getIsOperating()).toBe(false);
    });

    it('offers its sheet for a certificate, and words a failed check for it', async () => {
      choose(new File(['scan'], 'scan.txt', { type: 'text/plain' }));
      await new Promise<void>(resolve => void service.showActionSheetToUploadCertificate(resolve));
      expect(service.documentsToUpload[0].error).toBe('CERTIFICATE-UPLOAD.FILE-ERROR-TYPE2');
    });

    // The platform is Android, so a feature enabled for iOS alone counts as not enabled: no sheet
    // opens and the limit stays 0.
    it.each<[feature: Feature | undefined, sheets: number, maxSizeInMB: number]>([
      [{ enabledOnAndroid: true, maxSizeInMB: 10 }, 1, 10],
      [{ enabledOnIOS: true, maxSizeInMB: 10 }, 0, 0],
      [undefined, 0, 0],
    ])('takes missing limits for a certificate from the feature %j', async (feature, sheets, maxSizeInMB) => {
      const open = vi.spyOn(TestBed.inject(ChoiceSheet), 'open').mockResolvedValue();
      getFeature.mockReturnValue(of(feature));
      // A limit of 0 counts as missing and makes the service ask the feature. With the default of
      // 15 it would open the sheet without asking.
      service.fileMaxSizeInMB = 0;
      await service.showActionSheetToUploadCertificate(vi.fn());
      expect([open.mock.calls.length, service.fileMaxSizeInMB]).toEqual([sheets, maxSizeInMB]);
    });

    it('offers its sheet again after it could not be shown', async () => {
      const create = vi.spyOn(actionSheetController, 'create').mockRejectedValue(new Error('No sheet'));
      const sheet = TestBed.runInInjectionContext(() => new ChoiceSheet());
      // The same rejection twice shows that the second call reaches `create` again, instead of
      // being held back by the first failure.
      await expect(sheet.open('header', {})).rejects.toThrow('No sheet');
      await expect(sheet.open('header', {})).rejects.toThrow('No sheet');
      create.mockRestore();
    });

    it('closes its sheet when another page has opened before the sheet', async () => {
      // `onDidDismiss` settles only through `dismiss`. There is no expectation at the end: an
      // `open` that waited for the sheet without closing it would never finish, and the test would
      // time out.
      let dismiss = () => {};
      const dismissal = new Promise<void>(resolve => (dismiss = resolve));
      const overlay = { present: async () => {}, dismiss, onDidDismiss: () => dismissal };
      const create = vi.spyOn(actionSheetController, 'create').mockImplementation(async () => {
        // The page changes while the sheet is still being created, before it could be presented.
        await TestBed.inject(Router).navigateByUrl('/');
        return overlay as never;
      });
      await TestBed.runInInjectionContext(() => new ChoiceSheet()).open('header', {});
      create.mockRestore();
    });

    it('forgets the file before when the member cancels', async () => {
      const onChosen = vi.fn();
      // The first file has no type and so fails its check, but it still counts as chosen. The
      // second round cancels, which must empty the list without a further call.
      for (const file of [new File(['scan'], 'scan.pdf'), undefined]) {
        choose(file);
        await service.showActionSheetToUploadFile(onChosen);
      }
      expect(onChosen).toHaveBeenCalledTimes(1);
      expect(service.documentsToUpload).toEqual([]);
      // The chooser must not leave its input element in the page.
      expect(document.querySelector('input')).toBeNull();
    });
  });
});
