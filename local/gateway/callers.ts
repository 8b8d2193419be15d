import type { FastifyInstance, FastifyRequest } from 'fastify';
import { randomBytes } from 'node:crypto';
import configuration from '../../public/assets/config/config.json' with { type: 'json' };
import accountsFile from '../data/accounts.json' with { type: 'json' };
import { GatewayFailure } from './failures';
import { type Member, familyOf } from './family';

interface Account {
  niss: string;
  password: string;
  keloUserType: string;
  lastLoginDate: string;
  /** "0001-01-01" until the terms are accepted. */
  agreementDate: string;
  onboardingDate: string | null;
}

interface Session {
  niss: string;
  loginLevel: string;
  token: string;
  refreshToken: string;
  /** Unknown after a sign-in with the federal service, until the first refresh. */
  deviceId?: string;
}

declare module 'fastify' {
  interface FastifyRequest {
    /** Who is signed in. */
    session: Session;
    account: Account;
    /** The member whose national number is in the URL. */
    member: Member;
  }
}

/** In a URL this number means the signed-in member, whose real number the app may not know yet. */
const NOBODY = '00000000000';

const accounts: Account[] = accountsFile;
const sessions: Session[] = [];

export const accountsOf = (app: FastifyInstance) => app.data.of(accounts);

export const findAccount = (app: FastifyInstance, niss: string) => accountsOf(app).find(one => one.niss === niss);

export const findSession = (app: FastifyInstance, isWanted: (session: Session) => boolean) =>
  app.data.of(sessions).find(isWanted);

export function openSession(app: FastifyInstance, owner: Pick<Session, 'niss' | 'loginLevel' | 'deviceId'>): Session {
  const session = { ...owner, token: newToken(), refreshToken: newToken() };
  app.data.of(sessions).push(session);
  return session;
}

export function closeSessions(app: FastifyInstance, { niss, deviceId }: Session): void {
  const open = app.data.of(sessions);
  open.splice(0, open.length, ...open.filter(one => one.niss !== niss || one.deviceId !== deviceId));
}

/** Real tokens start with Base64-encoded JSON, and the app recognises some links by that prefix. */
const newToken = () => Buffer.from(`{"id":"${randomBytes(12).toString('hex')}"}`).toString('base64url');

export async function checkClient({ headers }: FastifyRequest): Promise<void> {
  if (headers['x-ibm-client-id'] !== configuration.DATA_POWER_CLIENT_ID) {
    throw new GatewayFailure(401, 'UNAUTHORIZED', 'Client id missing or not registered', 'x-ibm-client-id');
  }
}

/** Every national number in a URL, its query included, must be that of the signed-in member or of the family. */
export async function checkMember(request: FastifyRequest): Promise<void> {
  const { server, headers, params } = request;
  const session = findSession(server, one => headers.authorization === `Bearer ${one.token}`);
  if (!session) {
    throw new GatewayFailure(401, 'INV_TOKEN', 'The token is missing, unknown or expired', 'Authorization');
  }
  request.session = session;
  request.account = findAccount(server, session.niss)!;
  const { niss = NOBODY } = params as { niss?: string };
  // A sign-in by password may write the number with its separators.
  request.member = memberOfFamily(request, niss === NOBODY ? session.niss : niss.replace(/\D/g, ''));
  membersAskedFor(request)?.forEach(one => memberOfFamily(request, one));
}

/** The national numbers that the query lists, if it does. */
export function membersAskedFor({ query }: FastifyRequest): string[] | undefined {
  const { niss, 'niss-numbers': numbers = niss } = query as Record<string, string | undefined>;
  return numbers ? numbers.split(',') : undefined;
}

/** Refuses the request when the number is not one of the family. */
export function memberOfFamily({ server, session }: FastifyRequest, niss: string): Member {
  const member = familyOf(server, session.niss).find(one => one.niss === niss);
  if (!member) {
    throw new GatewayFailure(403, 'INV_USER', 'This member is not in your family file', 'niss');
  }
  return member;
}

export async function checkTerms({ account }: FastifyRequest): Promise<void> {
  if (account.agreementDate === '0001-01-01') {
    throw new GatewayFailure(403, 'INV_AGREEMENT', 'Agreementdate is not valid', 'agreementDate');
  }
}
