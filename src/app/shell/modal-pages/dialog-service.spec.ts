import { TestBed } from '@angular/core/testing';
import { ButtonAction } from '@core/model/app/button-action';
import { eventually } from '@testing/eventually';
import { useApp } from '@testing/test-session';
import type { ModalStep } from '@ui/modal/modal-step';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { DialogService } from './dialog-service';

describe('DialogService', () => {
  let dialogService: DialogService;
  let steps: ModalStep[];

  const opened = (count: number) => eventually(() => expect(steps).toHaveLength(count));
  const leave = (step: ModalStep, value?: unknown) =>
    TestBed.inject(MultiModalBaseService).stepLeaveSubscription.next({ step, value });

  useApp('browser');
  beforeEach(() => {
    steps = [];
    dialogService = TestBed.inject(DialogService);
    vi.spyOn(TestBed.inject(MultiModalBaseService), 'openModalStep').mockImplementation(async step => {
      steps.push(step);
      return {} as HTMLIonModalElement;
    });
  });

  it('opens one dialog for a double tap and answers the first call only; a later tap opens it again', async () => {
    const open = () => dialogService.openInfoModal({ title: 'TITLE', contactButton: true });
    const answers = Promise.all([open(), open()]);
    await opened(1);
    const { secondaryBottombtnActionData } = steps[0].componentProps!['infoPictoTextData'] as Record<string, unknown>;
    leave(steps[0], secondaryBottombtnActionData);
    expect(await answers).toEqual([{ action: ButtonAction.MODAL }, undefined]);

    void open();
    await opened(2);
  });

  it('opens another dialog above the first, and gives each its own answer', async () => {
    const first = dialogService.openValidationModal({ title: 'SENT' });
    await opened(1);
    const second = dialogService.openValidationModal({ title: 'OFFLINE' });
    await opened(2);
    leave(steps[1]);
    leave(steps[0], { action: ButtonAction.OTHER });
    expect([await first, await second]).toEqual([{ action: ButtonAction.OTHER }, undefined]);
  });
});
