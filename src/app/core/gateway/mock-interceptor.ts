/*
 * Replaces names, contact details, account numbers and addresses in gateway answers with fixed
 * placeholders while the mock service is active. `intercept` sends the request on unchanged and
 * gives the body of a response to `mockResponse`, which runs the first matching entry of
 * `rewrites`; that entry changes the body in place. Rewriting member data assigns a first name per
 * national number and keeps it in the mock service. The other rewrites only look names up there,
 * so they depend on the person being known already.
 */
import {
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { type Dto, nationalNumberOrNull, unwrap } from '../model/readers';
import { DphttpInterceptorMockService, type NissAndPerson } from './dphttp-interceptor-mock-service';

const WOMEN = ['Alice', 'Camille', 'Chloe', 'Elise', 'Emma', 'Jeanne', 'Julie', 'Louise', 'Manon', 'Nora', 'Sarah'];
const MEN = ['Adam', 'Arthur', 'Gabriel', 'Hugo', 'Jules', 'Louis', 'Lucas', 'Nathan', 'Noah', 'Simon', 'Victor'];
const LAST_NAME = 'Exemple';
const EMAIL_DOMAIN = 'velora.test';
const PHONE = '+3225550100';
const MOBILE = '+32470000100';
const IBAN = 'BE68539007547034';
const ADDRESS = { street: 'Rue de la Loi', houseNumber: '1', postalCode: '1000', locality: 'Bruxelles' };

/** The fields of an e-form that hold the name of the member who fills it in. */
const EFORM_FIRST_NAMES = ['_popPrenom', 'IProprPrenom', 'ZPrenom', 'iESign1Prenom', 'iProprPrenom', '_signPrenom'];
const EFORM_LAST_NAMES = ['_popNom', 'IProprNom', 'ZNom', 'iESign1Nom', 'iProprNom', '_signNom'];

interface Rewrite {
  address: RegExp;
  applies: (body: Dto) => boolean;
  /**
   * Changes `body` itself and returns nothing, so a replacement object built here would be lost.
   */
  rewrite: (body: Dto, address: string) => void;
}

/** In demo mode, this interceptor replaces the members' personal data in gateway responses with placeholders. */
@Injectable()
export class MockInterceptor implements HttpInterceptor {
  private readonly dphttpInterceptorMockService = inject(DphttpInterceptorMockService);

  /**
   * The first entry whose pattern and condition both match wins, and the rest are not tried.
   */
  private readonly rewrites: readonly Rewrite[] = [
    {
      address: /\/v2\/members\/\d{11}$/,
      applies: body => !!body['member'],
      rewrite: body => this.mockMemberData(body['member']),
    },
    {
      address: /\/v2\/members$/,
      applies: body => !!body['members']?.member,
      rewrite: body => this.mockMembers(body),
    },
    {
      address: /\/v4\/members\/\d{11}\/bank-mandates$/,
      applies: () => true,
      rewrite: (body, address) => this.mockBankMandates(body, address),
    },
    {
      address: /\/v1\/members\/\d{11}\/eforms\/\d{1,10}.*$/,
      applies: () => true,
      rewrite: (body, address) => this.mockEforms(body, address),
    },
    {
      address: /\/v4\/account\/\d{11}\/maf\?year=\d{4}$/,
      // The pattern is tested against `request.url`, which leaves out Angular's `params`, so the
      // year must be written in the URL itself.
      applies: () => true,
      rewrite: body => this.mockMaf(body),
    },
  ];

  /**
   * The mock state is read when the response arrives, not when the request leaves. Progress events
   * and errors pass through unchanged.
   */
  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return next
      .handle(request)
      .pipe(
        map(event =>
          event instanceof HttpResponse && this.dphttpInterceptorMockService.getIsMockActive()
            ? event.clone({ body: this.mockResponse(request, event.body as Dto | null) })
            : event,
        ),
      );
  }

  private mockResponse(request: HttpRequest<unknown>, body: Dto | null): Dto | null {
    if (body) {
      this.rewrites
        .find(({ address, applies }) => address.test(request.url) && applies(body))
        ?.rewrite(body, request.url);
    }
    return body;
  }

  private mockMembers(body: Dto): void {
    unwrap(body, 'members', 'member').forEach(member => this.mockMemberData(member));
  }

  private mockMemberData(member: Dto): void {
    const { firstname, name } = this.associateNissAndName(member);
    Object.assign(member, {
      firstname,
      lastname: name,
      email: `${firstname}.${name}@${EMAIL_DOMAIN}`,
      phone: PHONE,
      mobile: MOBILE,
    });
    const [account] = unwrap(member, 'bankaccounts', 'bankaccount');
    // Only the first account is changed, and one without an IBAN does not gain one.
    if (account?.['iban']) {
      account['iban'] = IBAN;
    }
    const [address] = unwrap(member, 'addresses', 'address');
    if (address) {
      Object.assign(address, ADDRESS);
    }
    // The policy of looking up without assigning means that a titular not yet known gets an empty
    // first name.
    const titular = member['titular'];
    if (titular) {
      Object.assign(titular, {
        firstname: this.getMockedFirstnameWithNiss(nationalNumberOrNull(titular.niss)),
        lastname: LAST_NAME,
      });
    }
  }

  private mockBankMandates(body: Dto, address: string): void {
    const owner = this.fullName(nissOf(address));
    unwrap(body, 'items').forEach(item => Object.assign(item, { iban: IBAN, owner }));
    // The shorthand `IBAN` also sets the property name, in capitals here but `iban` in the items
    // above, so renaming the constant would change the body.
    [body['lastSmaMandateSubmissionDetails'], body['lastSupplInsuranceMandateSubmissionDetails']]
      .filter(details => !!details)
      .forEach(details => Object.assign(details, { IBAN, TitularName: owner }));
  }

  private mockEforms(body: Dto, address: string): void {
    const fields = body['model']?.ef;
    if (fields) {
      const firstname = this.getMockedFirstnameWithNiss(nissOf(address));
      EFORM_FIRST_NAMES.forEach(field => (fields[field] = firstname));
      EFORM_LAST_NAMES.forEach(field => (fields[field] = LAST_NAME));
    }
  }

  private mockMaf(body: Dto): void {
    // Persons without a number keep their name, since nothing links them to a placeholder.
    unwrap(body, 'persons')
      .filter(person => !!person['niss'])
      .forEach(person => (person['name'] = this.fullName(nationalNumberOrNull(person['niss']))));
  }

  /** A member always gets the same placeholder first name. The names are handed out in order, regardless of sex. */
  private associateNissAndName(member: Dto): NissAndPerson {
    // Members without a readable number share the empty key, and so the same first name.
    const niss = nationalNumberOrNull(member['niss']) ?? '';
    const known = this.dphttpInterceptorMockService.getNissAndPersonArray();
    // An odd number selects the men's list; an even, missing or non-numeric value selects the
    // women's.
    const names = Number(member['sex']) % 2 === 1 ? MEN : WOMEN;
    // The index counts all known persons, from both lists. After one woman, the first man gets
    // index 1, Arthur; the twelfth person gets 11 % 11 = 0, the start of the list again.
    const person = known.find(other => other.niss === niss) ?? {
      niss,
      firstname: names[known.length % names.length],
      name: LAST_NAME,
    };
    if (!known.includes(person)) {
      this.dphttpInterceptorMockService.setNissAndPersonArray([...known, person]);
    }
    return person;
  }

  private getMockedFirstnameWithNiss(niss: string | null): string {
    return (
      this.dphttpInterceptorMockService.getNissAndPersonArray().find(person => person.niss === niss)?.firstname ?? ''
    );
  }

  private fullName(niss: string | null): string {
    return `${this.getMockedFirstnameWithNiss(niss)} ${LAST_NAME}`;
  }
}

/** The member whom a request concerns. */
function nissOf(address: string): string {
  // For `/v1/members/123/eforms/4` this gives `123`; an address without such a part gives an empty
  // string.
  return /\/members\/(\d+)/.exec(address)?.[1] ?? '';
}
