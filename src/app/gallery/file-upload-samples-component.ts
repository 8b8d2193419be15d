import { Component } from '@angular/core';
import type { UploadDefinition } from '@shell/documents-upload/upload-definition';
import { FileUploadComponent } from '@features/eforms/components/file-upload/file-upload-component';
import { type UploadTask, UploadTaskState } from '@features/eforms/components/file-upload/upload-task';

/** For the gallery: an empty list that sends what is added to it, and one with a file in each state. */
@Component({
  selector: 'app-file-upload-samples',
  imports: [FileUploadComponent],
  template: `
    <app-file-upload
      limitationsMsg="Trois fichiers de 15 Mo au maximum, envoyés si vous êtes identifié"
      [max]="3"
      [uploadData]="definitions"
    />
    <app-file-upload limitationsMsg="Une liste sans envoi" [initialUploadedTask]="tasks" />
    <app-file-upload disabled [initialUploadedTask]="tasks.slice(0, 1)" />
  `,
  styles: `
    app-file-upload {
      margin: 1.5rem var(--vl-gap);
    }
  `,
})
export class FileUploadSamplesComponent {
  protected readonly definitions: UploadDefinition[] = [
    // The gateway takes this number for the signed-in member.
    { memberId: '00000000000', type: '05-000123', commit: false },
  ];
  protected readonly tasks: UploadTask[] = [
    { name: 'attestation-de-soins-du-docteur-lambert.pdf', state: UploadTaskState.PROCESSED },
    { name: 'image-1', state: UploadTaskState.PROCESSING },
    { name: 'scan.tiff', state: UploadTaskState.IN_ERROR, error: 'Le format de votre fichier est invalide.' },
    { name: 'image-2', state: UploadTaskState.TO_PROCESS },
  ].map(task => ({ ...task, sizeInBytes: 0 }));
}
