import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';

/** Whether a member of age lets the titular see their health data. The choice is kept nowhere but here, for the run. */
@Injectable({ providedIn: 'root' })
export class ConsentService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly translateService = inject(TranslateService);

  private readonly shareAccessWithTitular = inject(MemberState).inMemory<boolean>({ isSubject: true });

  getShareAccessWithTitular(): boolean {
    return this.shareAccessWithTitular.get() ?? false;
  }

  setShareAccessWithTitular(value: boolean): void {
    this.shareAccessWithTitular.set(value);
  }

  /** A title that names the titular. */
  translateForTitular(key: string): string {
    const firstName = this.currentUserService.getUser()?.titular?.firstName;
    return this.translateService.instant(key, {
      firstName: firstName || this.translateService.instant('SHARED.YOUR-TITULAR'),
    }) as string;
  }
}
