// Identifies who has sent a request.

import type { FastifyRequest } from 'fastify';
import { decodeJwt } from 'jose';
import { type Accounts, REGIONS, type Session } from './accounts';
import { readFields, readText } from './read';
import { ServiceError } from './ServiceError';

/** A "lane" is a name that a test gives to its signed-out requests, to control only them. */
export const LANE_HEADER = 'x-local-lane';

export const bearerToken = (request: FastifyRequest) =>
  /^Bearer (.+)$/i.exec(request.headers.authorization ?? '')?.[1];

/** Returns undefined for the app's own API, which serves both regions. */
const regionOf = (request: FastifyRequest) =>
  REGIONS.find((region) => request.url.startsWith(`/backend/${region}/`));

export function requireRegion(request: FastifyRequest) {
  const region = regionOf(request);
  if (!region) throw new ServiceError(404, 'not_found', 'There is no such region');
  return region;
}

/** The status and code with which Supabase Auth, its table API and the app's own API refuse a token. */
const refusals = [
  {
    path: '/auth/v1/',
    noToken: [401, 'no_authorization'],
    sessionEnded: [403, 'session_not_found'],
    userDeleted: [403, 'user_not_found'],
    invalidToken: [403, 'bad_jwt'],
  },
  {
    path: '/rest/v1/',
    noToken: [401, '42501'],
    sessionEnded: [401, 'PGRST301'],
    userDeleted: [401, 'PGRST301'],
    invalidToken: [401, 'PGRST301'],
  },
  {
    path: '/',
    noToken: [401, 'UNAUTHORIZED'],
    sessionEnded: [401, 'UNAUTHORIZED'],
    userDeleted: [401, 'UNAUTHORIZED'],
    invalidToken: [401, 'UNAUTHORIZED'],
  },
] as const;

export type Senders = ReturnType<typeof createSenders>;

export function createSenders(accounts: Accounts) {
  const refuse = (
    request: FastifyRequest,
    reason: 'noToken' | 'sessionEnded' | 'userDeleted' | 'invalidToken',
    message: string,
  ) => {
    const row = refusals.find(({ path }) => request.url.includes(path)) ?? refusals[2];
    const [status, code] = row[reason];
    return new ServiceError(status, code, message);
  };

  /** Returns null if the sender isn't signed in. Throws if the token isn't valid. */
  async function findSession(request: FastifyRequest): Promise<Session | null> {
    const token = bearerToken(request);
    // Without a session, the Supabase client sends its public key as the token.
    if (!token || token === request.headers.apikey) return null;
    const session = await accounts.verify(token);
    if (session === 'sessionEnded') throw refuse(request, 'sessionEnded', 'The session has ended');
    if (session === 'userDeleted')
      throw refuse(request, 'userDeleted', 'User from sub claim in JWT does not exist');
    if (session === 'expired') throw refuse(request, 'invalidToken', 'JWT expired');
    const region = regionOf(request);
    if (session === 'invalid' || (region && session.account.region !== region)) {
      throw refuse(request, 'invalidToken', 'Invalid JWT');
    }
    return session;
  }

  return {
    findSession,
    async requireSession(request: FastifyRequest): Promise<Session> {
      const session = await findSession(request);
      if (!session) throw refuse(request, 'noToken', 'Sign in first');
      return session;
    },

    /**
     * Returns the names by which a test can refer to the sender: the user's id, the email address, or the lane. Doesn't
     * verify them. Sign-ins and token refreshes identify the user only in their body.
     */
    namesOf(request: FastifyRequest) {
      const body = readFields(request.body);
      const owner = accounts.ownerOfRefreshToken(readText(body.refresh_token));
      return [
        request.headers[LANE_HEADER],
        ...claimedNames(bearerToken(request)),
        body.email,
        owner?.id,
        owner?.email,
      ]
        .map((name) => readText(name).trim().toLowerCase())
        .filter(Boolean);
    },
  };
}

function claimedNames(token: string | undefined) {
  if (!token?.includes('.')) return [];
  try {
    const { sub, email } = decodeJwt(token);
    return [sub, email];
  } catch {
    return [];
  }
}
