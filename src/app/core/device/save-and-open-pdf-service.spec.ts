import { TestBed } from '@angular/core/testing';
import { Logger } from '../logging/logger';
import { LockState } from '../store/lock-state';
import { MemberState } from '../store/member-state';
import { MobileDataService } from './mobile-data-service';
import { NativeFileOpener } from './native-file-opener';
import { NativeFiles } from './native-files';
import { SaveAndOpenPdfService } from './save-and-open-pdf-service';

describe('SaveAndOpenPdfService on a phone', () => {
  const untyped = new Blob(['%PDF']);

  function setUp() {
    vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(true);
    TestBed.inject(LockState).unlock();
    return {
      service: TestBed.inject(SaveAndOpenPdfService),
      write: vi.spyOn(TestBed.inject(NativeFiles), 'write').mockResolvedValue('file:///a.pdf'),
      removeAll: vi.spyOn(TestBed.inject(NativeFiles), 'removeAll').mockResolvedValue(),
      open: vi.spyOn(TestBed.inject(NativeFileOpener), 'open').mockResolvedValue(),
    };
  }

  afterEach(() => vi.restoreAllMocks());

  it('writes content without a type whole, and opens it as a PDF', async () => {
    const { service, write, open } = setUp();
    await service.openPDF('../Quittance (12.3)', untyped);
    expect(write).toHaveBeenCalledWith(expect.stringMatching(/^___Quittance \(12_3\)-\d{14}\.pdf$/), btoa('%PDF'));
    expect(open).toHaveBeenCalledWith(expect.objectContaining({ contentType: 'application/pdf' }));
  });

  it.each([
    ['name', '', untyped],
    ['content', 'Quittance', null],
  ])('logs a missing %s and writes nothing', async (_, name, content) => {
    const log = vi.spyOn(Logger, 'failure').mockImplementation(() => undefined);
    const { service, write } = setUp();
    expect(await service.openPDF(name, content)).toBeNull();
    expect(log).toHaveBeenCalledOnce();
    expect(write).not.toHaveBeenCalled();
  });

  it.each(['write', 'open'] as const)('passes on a failure to %s the file', async step => {
    const phone = setUp();
    phone[step].mockRejectedValue(new Error('refused'));
    await expect(phone.service.openPDF('Quittance', untyped)).rejects.toThrow('refused');
  });

  it('shows no file above the lock that ends an absence', async () => {
    const { service, write, open } = setUp();
    const lockState = TestBed.inject(LockState);
    lockState.setAbsence(true);
    const opening = service.openPDF('Quittance', untyped);
    await vi.waitFor(() => expect(write).toHaveBeenCalled());
    await new Promise(resolve => setTimeout(resolve));
    lockState.lock();
    lockState.setAbsence(false);
    await opening;
    expect(open).not.toHaveBeenCalled();
  });

  it('neither keeps nor shows a file that a sign-off overtakes', async () => {
    const { service, removeAll, open } = setUp();
    const opening = service.openPDF('Quittance', untyped);
    TestBed.inject(MemberState).endSession();
    await opening;
    expect(removeAll).toHaveBeenCalledOnce();
    expect(open).not.toHaveBeenCalled();
  });
});
