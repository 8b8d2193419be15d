import { Injectable, inject } from '@angular/core';
import { MemberState } from '@core/store/member-state';
import type { ContactPageParams } from './contact-page-params';

/** Hands over to the contact page: set its parameters, then go forward to "/contact". */
@Injectable({ providedIn: 'root' })
export class BaseContactPageService {
  private contactPageParams?: ContactPageParams;

  constructor() {
    inject(MemberState).onClear(() => (this.contactPageParams = undefined));
  }

  setContactPageParams(params: ContactPageParams): void {
    this.contactPageParams = params;
  }

  getContactPageParams(): ContactPageParams | undefined {
    return this.contactPageParams;
  }
}
