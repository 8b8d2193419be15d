/*
 * Puts a foldable block, an error line and two buttons on one screen; one button opens an alert,
 * the other a PDF built in memory. The block and the line are fed by the template alone, while the
 * buttons go through injected services. No state changes here after creation.
 */
import { Component, inject } from '@angular/core';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { ButtonComponent } from '@ui/components/button-component';
import { CoverBlockComponent } from '@ui/components/cover-block/cover-block-component';
import { NoticeAlert } from '@ui/components/notice-alert';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';

/**
 * Six texts, two more than the four that the block's header speaks of, so there is something left
 * to unfold.
 */
const COVERS = ['Chambre à deux lits', 'Médicaments', 'Implants', 'Transport urgent', 'Soins à domicile', 'Maternité'];
/**
 * One empty page of 595 by 842 points, which is A4 upright. The text must start right after the
 * backtick, since a PDF opens with its `%PDF` mark.
 */
const BLANK_PDF = `%PDF-1.4
1 0 obj <</Type/Catalog/Pages 2 0 R>> endobj
2 0 obj <</Type/Pages/Kids[3 0 R]/Count 1>> endobj
3 0 obj <</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]>> endobj
trailer <</Root 1 0 R>>
%%EOF`;

/** The block that folds, the line for a failed read, the alert with one button, and opening a PDF. */
@Component({
  selector: 'app-notices-samples',
  imports: [ButtonComponent, CoverBlockComponent, UnavailableLineComponent],
  template: `
    <app-cover-block
      [data]="{ header: 'Les quatre premiers, ou tous', covers: covers, showAllButton: 'when-needed' }"
    />
    <app-unavailable-line />
    <div class="buttons">
      <app-button look="C08B" text="Ouvrir une alerte" (tapped)="openAlert()" />
      <app-button look="C08B" text="Ouvrir un PDF" (tapped)="openPdf()" />
    </div>
  `,
  styles: `
    .buttons {
      display: grid;
      gap: 0.5rem;
      margin: var(--vl-gap);
    }
  `,
})
export class NoticesSamplesComponent {
  private readonly noticeAlert = inject(NoticeAlert);
  private readonly saveAndOpenPdfService = inject(SaveAndOpenPdfService);

  /**
   * Built once as a field, so the block gets the same array at each check of the view.
   */
  protected readonly covers = COVERS.map(text => ({ text, pictogram: './assets/icons/icon_check_accent.svg' }));

  protected openAlert(): Promise<void> {
    return this.noticeAlert.open({
      header: 'SHARED.BANK-ACCOUNT',
      message: 'Votre nouveau compte servira dès demain.',
    });
  }

  protected async openPdf(): Promise<void> {
    // The blob is made anew at each tap, and its type marks the plain text as a PDF.
    await this.saveAndOpenPdfService.openPDF('Exemple', new Blob([BLANK_PDF], { type: 'application/pdf' }));
  }
}
