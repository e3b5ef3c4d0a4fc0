// Users, with their passwords and sessions, as in Supabase Auth.

import { createHmac, randomBytes, randomUUID } from 'node:crypto';
import { errors, jwtVerify, SignJWT } from 'jose';
import type { Fields } from './read';
import { ServiceError } from './ServiceError';
import { now } from './time';

/** Each user belongs to one region. The first is the default. */
export const REGIONS = ['sg', 'in'] as const;
export type Region = (typeof REGIONS)[number];

/**
 * Sessions hold this same object rather than a copy, so a changed `tokenLifetime` or `metadata`
 * shows in the next tokens that are issued.
 */
export type Account = {
  id: string;
  region: Region;
  email: string;
  /** "email" means a password, and other values are the names of providers. */
  providers: string[];
  confirmedAt: string | null;
  createdAt: string;
  /** Information from the provider or the app, such as `full_name`. */
  metadata: Fields;
  /** In seconds. */
  tokenLifetime: number;
};

/**
 * `refreshTokens` runs from oldest to newest, and the last one is current. Used tokens stay in the
 * list, because `refresh` works out a token's age from its position.
 */
export type Session = { id: string; account: Account; refreshTokens: string[] };

export type NewAccount = Partial<Omit<Account, 'createdAt'>> & { email: string; password?: string };

export type Accounts = ReturnType<typeof createAccounts>;

/**
 * All state lives in this closure. Each call makes its own key, so an access token from one
 * instance is "invalid" in another.
 */
export function createAccounts() {
  const key = randomBytes(32);
  const accounts = new Map<string, Account>();
  const passwords = new Map<string, string>();
  const sessions = new Map<string, Session>();
  // Contains used tokens too, until their session ends. Otherwise `refresh` couldn't tell a reused
  // token from an unknown one.
  const refreshTokens = new Map<string, Session>();
  const expiredTokens = new Set<string>();

  const digest = (password: string) => createHmac('sha256', key).update(password).digest('hex');

  // Both maps have to be cleared. Afterwards, `verify` answers "sessionEnded" for the session's
  // access tokens, and `refresh` no longer finds its refresh tokens.
  const endSession = (session: Session) => {
    sessions.delete(session.id);
    for (const token of session.refreshTokens) refreshTokens.delete(token);
  };

  const addRefreshToken = (session: Session) => {
    const token = randomBytes(12).toString('base64url');
    session.refreshTokens.push(token);
    refreshTokens.set(token, session);
  };

  /** Returns tokens in the format of Supabase Auth. */
  const issueTokens = async (session: Session) => {
    const { account } = session;
    // JWT times are in whole seconds: at 1,700,000,500 ms, a lifetime of 3600 gives 1,700,000 +
    // 3600 = 1,703,600.
    const expiresAt = Math.floor(Date.now() / 1000) + account.tokenLifetime;
    // The random `jti` makes tokens differ even if they are issued within the same second.
    // `expireToken` depends on this, as it recognises a token by its full text.
    const accessToken = await new SignJWT({
      email: account.email,
      role: 'authenticated',
      session_id: session.id,
      user_metadata: account.metadata,
    })
      .setProtectedHeader({ alg: 'HS256', typ: 'JWT' })
      .setSubject(account.id)
      .setAudience('authenticated')
      .setIssuedAt()
      .setJti(randomUUID())
      .setExpirationTime(expiresAt)
      .sign(key);
    return {
      access_token: accessToken,
      token_type: 'bearer',
      expires_in: account.tokenLifetime,
      expires_at: expiresAt,
      refresh_token: session.refreshTokens.at(-1),
      user: describeAccount(account),
    };
  };

  return {
    // Emails are stored in lower case, so only the argument needs converting. The same address can
    // belong to a separate account in each region.
    findByEmail: (region: Region, email: string) =>
      [...accounts.values()].find(
        (account) => account.region === region && account.email === email.toLowerCase(),
      ),

    // Values from the caller replace the defaults above the spread, but not the fields below it,
    // which are set last.
    create({ id = randomUUID(), password, ...values }: NewAccount) {
      const account: Account = {
        region: 'sg',
        providers: ['email'],
        confirmedAt: now(),
        metadata: {},
        tokenLifetime: 3600,
        ...values,
        id,
        email: values.email.toLowerCase(),
        createdAt: now(),
      };
      accounts.set(account.id, account);
      // Without a password, nothing is stored, and `hasPassword` is then false for whatever is
      // tried.
      if (password) passwords.set(account.id, digest(password));
      return account;
    },

    remove(account: Account) {
      accounts.delete(account.id);
      passwords.delete(account.id);
      for (const session of [...sessions.values()]) if (session.account === account) endSession(session);
    },

    setPassword: (account: Account, password: string) => passwords.set(account.id, digest(password)),
    hasPassword: (account: Account, password: string) => passwords.get(account.id) === digest(password),

    // The first refresh token is added here, so that `issueTokens` finds one to return.
    startSession(account: Account) {
      const session: Session = { id: randomUUID(), account, refreshTokens: [] };
      sessions.set(session.id, session);
      addRefreshToken(session);
      return session;
    },
    issueTokens,
    hasSession: (id: string) => sessions.has(id),

    /** Ends this session ("local"), the user's other sessions ("others"), or all of them ("global"). */
    endSessions(session: Session, scope: string) {
      for (const other of [...sessions.values()]) {
        if (other.account !== session.account) continue;
        // For "local", this is true only of the given session. For "others", both comparisons must
        // be false, which leaves out the given session. Any unknown scope acts like "others".
        if (scope === 'global' || (other === session) === (scope === 'local')) endSession(other);
      }
    },

    /**
     * Each refresh token can be used once. The previous one still works, as the app may have lost the response. An
     * older one ends the session.
     */
    async refresh(region: Region, token: string) {
      const session = refreshTokens.get(token);
      // A token from another region gets the same error as an unknown one, for which the left side
      // is undefined.
      if (session?.account.region !== region) {
        throw new ServiceError(
          400,
          'refresh_token_not_found',
          'Invalid Refresh Token: Refresh Token Not Found',
        );
      }
      // With the tokens a, b and c, c has age 0 and is replaced, b has age 1 and gets c again, and
      // a has age 2 and ends the session.
      const age = session.refreshTokens.length - 1 - session.refreshTokens.indexOf(token);
      if (age > 1) {
        endSession(session);
        throw new ServiceError(400, 'refresh_token_already_used', 'Invalid Refresh Token: Already Used');
      }
      // With the previous token, the app gets the current one again.
      if (age === 0) addRefreshToken(session);
      return issueTokens(session);
    },
    ownerOfRefreshToken: (token: string) => refreshTokens.get(token)?.account,

    // Affects only this access token. The session continues, so the app can still get a new one
    // through `refresh`.
    expireToken: (accessToken: string) => expiredTokens.add(accessToken),

    /** Returns the session, or the reason why the token isn't valid. */
    async verify(
      accessToken: string,
    ): Promise<Session | 'expired' | 'invalid' | 'sessionEnded' | 'userDeleted'> {
      if (expiredTokens.has(accessToken)) return 'expired';
      try {
        const { payload } = await jwtVerify(accessToken, key, { audience: 'authenticated' });
        // This comes before the session lookup because `remove` also ends the sessions, and a
        // deleted user would otherwise be reported as "sessionEnded".
        if (!accounts.has(String(payload.sub))) return 'userDeleted';
        return sessions.get(String(payload.session_id)) ?? 'sessionEnded';
      } catch (error) {
        // A wrong signature, a wrong audience and text that isn't a JWT all end up as "invalid".
        return error instanceof errors.JWTExpired ? 'expired' : 'invalid';
      }
    },
  };
}

export const describeAccount = (account: Account) => ({
  id: account.id,
  aud: 'authenticated',
  role: 'authenticated',
  email: account.email,
  email_confirmed_at: account.confirmedAt,
  phone: '',
  app_metadata: { provider: account.providers[0], providers: account.providers },
  user_metadata: account.metadata,
  identities: [],
  created_at: account.createdAt,
  updated_at: account.createdAt,
  is_anonymous: false,
});
