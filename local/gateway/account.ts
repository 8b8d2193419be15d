/*
 * Reads and updates the caller's account. The handlers need `account` and `session` on the
 * request, which `checkMember` sets from the token, and they change the working copy, so a reset
 * undoes it.
 */
import type { FastifyInstance } from 'fastify';
import { KELO, MAIN } from '../bases';
import { openSession } from './callers';

/** The signed-in member's own account. These URLs also answer before the terms are accepted. */
export async function account(app: FastifyInstance): Promise<void> {
  app.get(`${MAIN}v2/keloaccounts/:niss`, async ({ account, session: { loginLevel } }) => {
    const { niss, lastLoginDate, agreementDate, keloUserType } = account;
    return { keloaccount: { userId: niss, niss, lastLoginDate, agreementDate, keloUserType, loginLevel } };
  });

  // Replaces the date that `checkTerms` refuses, then opens a further session with the same login
  // level and device; the current one stays open.
  app.post(`${KELO}v4/agreement-date/:niss`, async ({ account, session }) => {
    account.agreementDate = new Date().toISOString();
    return { token: openSession(app, session).token, agreementdate: account.agreementDate };
  });

  app.get(`${KELO}v4/account/:niss/onboarding`, async ({ account: { onboardingDate } }) => ({ onboardingDate }));

  app.patch<{ Body: { onboardingDate: string } }>(`${KELO}v4/account/:niss/onboarding`, async ({ account, body }) => {
    account.onboardingDate = body.onboardingDate;
    return {};
  });
}
