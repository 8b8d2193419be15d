/*
 * Gathers what the screens about a stay abroad have in common: moving through the order of a
 * travel document, asking a question about a stay, and showing or calling the assistance number.
 * It keeps no data of its own. The choices of an order go to DemandsService and the state of the
 * countries to CountriesService, in both cases before the navigation, so that the next page finds
 * them in place.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { ConstantsService } from '@core/config/constants-service';
import { openExternal, phoneAddress } from '@core/device/open-external';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import type { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { Country } from '@core/model/member/country';
import type { MemberData } from '@core/model/member/member-data';
import { PhoneNumberPipe } from '@core/rules/pipes/phone-number-pipe';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { CountriesService } from './countries-service';

/** The steps that several screens about a stay abroad share. */
@Injectable({ providedIn: 'root' })
export class MobileCountriesService {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly constantsService = inject(ConstantsService);
  private readonly countriesService = inject(CountriesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly demandsService = inject(DemandsService);
  private readonly dialogService = inject(DialogService);
  private readonly navController = inject(NavController);
  private readonly phoneNumberPipe = inject(PhoneNumberPipe);
  private readonly translateService = inject(TranslateService);

  /** Goes on with the order of a travel document, or home when the order lacks its document, members or country. */
  async navigateToNextPage(
    documentTag: DocumentOrderType | undefined,
    nissList: string[],
    selectedMembers: MemberData[],
    selectedCountry: Country | null | undefined,
  ): Promise<void> {
    // Checked before anything is stored, so an incomplete order leaves the earlier state alone.
    // nissList only has to be non-empty; what the next page receives is selectedMembers.
    if (!documentTag || !selectedCountry || nissList.length === 0) {
      await this.navController.navigateRoot('/home');
      return;
    }
    // Otherwise the member's stay could be declared in place of the order.
    this.countriesService.setIsIndemnityFlow(false);
    this.demandsService.setAddressSelectionData({ documentTag, selectedMembers, selectedCountry });
    // The route depends on the signed-in member's dependants, not on who was selected.
    await this.navController.navigateForward(
      this.hasDependants() ? '/demands/members-selection' : '/demands/address-selection',
    );
  }

  /** Starts an order of travel documents from the beginning. */
  async goToSelectCountriesPage(): Promise<void> {
    // Clears the earlier choices first, so that the list of countries doesn't open with them.
    this.countriesService.resetData();
    await this.navController.navigateForward('/abroad-vacation/list-countries');
  }

  /**
   * The text is translated here because it needs the country's name, which is inserted exactly as
   * given; the subject is passed on as a key.
   */
  goToContactPage(countryName: string): Promise<void> {
    return this.baseContactPageService.openContact({
      subject: 'CONTACT.CRM-MESSAGE.CEAM-INCAPACITY.OBJECT',
      text: this.translateService.instant('CONTACT.CRM-MESSAGE.CEAM-INCAPACITY.MESSAGE', { countryName }),
      requestTag: CrmRequestTag.KELO_DATES_SEJOUR,
    });
  }

  async openModalCountryNotCovered(): Promise<void> {
    await this.dialogService.openInfoModal({
      pictogram: './assets/icons/icon_couverture_accent.svg',
      title: 'COUNTRY-NOT-COVERED.BUTTON',
      subtitle: 'COUNTRY-NOT-COVERED.MODAL',
    });
  }

  /** The label of a button that calls the assistance centre. */
  getCallHalvexLabel(): string {
    // The number is formatted for reading only; the call itself uses the configured value.
    const halvexPhoneNumber = this.phoneNumberPipe.transform(this.constantsService.configuration.HALVEX_PHONE);
    return this.translateService.instant('EUROPEAN-CARD.CALL-HALVEX-HELP', { halvexPhoneNumber });
  }

  callHalvex(): void {
    openExternal(phoneAddress(this.constantsService.configuration.HALVEX_PHONE));
  }

  /**
   * False as well when nobody is signed in or the list of dependants is missing or empty.
   */
  hasDependants(): boolean {
    return !!this.currentUserService.getUser()?.dependentMembers?.length;
  }
}
