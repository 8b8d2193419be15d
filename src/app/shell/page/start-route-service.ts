import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { firstValueFrom } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { StorageService } from '@core/store/storage-service';

const LABEL = 'SplashPage - redirectToUnlockOrItsMeLoginPage()';
const SIGNED_IN = 'Utilisateur authentifié';
const NOT_SIGNED_IN = 'Utilisateur NON authentifié OU connexion via itsme - Redirection vers la ItsMeLoginPage';

/** Where a member without an open session begins. */
@Injectable({ providedIn: 'root' })
export class StartRouteService {
  private readonly storageService = inject(StorageService);
  private readonly navController = inject(NavController);

  /** Opens the unlock page if tokens and a PIN are stored, and the sign-in page otherwise. */
  async redirectToUnlockOrItsMeLoginPage(): Promise<void> {
    const route = await this.findUnlockOrItsMeLoginPage();
    Logger.log(`${LABEL} - ${route === '/unlock' ? SIGNED_IN : NOT_SIGNED_IN}`);
    await this.navController.navigateRoot(route);
  }

  async findUnlockOrItsMeLoginPage(): Promise<string> {
    return (await this.canUnlock()) ? '/unlock' : '/its-me-login';
  }

  /** A sign-in with a password brings no refresh token, and the right PIN could not renew it. */
  async canUnlock(): Promise<boolean> {
    try {
      const [tokens, pinCode] = await Promise.all([
        firstValueFrom(this.storageService.getTokensInMemory()),
        this.storageService.getKey(StorageKey.pinCode),
      ]);
      return !!tokens?.refreshToken && !!pinCode;
    } catch (failure) {
      Logger.failure(`${LABEL} - error`, failure);
      return false;
    }
  }
}
