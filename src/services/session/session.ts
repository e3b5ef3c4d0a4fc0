import type { Session, SupabaseClient, User } from '@supabase/supabase-js';
import { crashReporter } from '../device/system/crashReporter';
import { asRecord } from '../parse';
import { withRequestDeadline } from '../requests';
import { isMissingSessionError, isRefreshTokenRevokedError, isUnreachableAuthError } from './authErrors';
import { getRegion } from './regions';
import { type ActiveRegion, clientFor, getActiveRegion } from './supabase';

export type AuthSession = Session;

/** Signs the user out on all their devices, or only on this one. */
export type SignOutScope = 'global' | 'local';

type SessionCache = {
  region: ActiveRegion;
  /** Null if nobody is signed in, and undefined if that isn't known yet. */
  session?: AuthSession | null;
  /** Running requests, shared by all callers. */
  reading?: Promise<AuthSession | null>;
  refreshing?: Promise<AuthSession | null>;
};

let latestCache: SessionCache = { region: getActiveRegion() };

/** After a switch of region, this returns a new object. */
function currentCache(): SessionCache {
  if (latestCache.region !== getActiveRegion()) latestCache = { region: getActiveRegion() };
  return latestCache;
}

export function setCachedSession(session: AuthSession | null) {
  currentCache().session = session;
}

const FRESH_FOR_MS = 30_000;

const isSessionFresh = ({ expires_at }: AuthSession) =>
  !expires_at || expires_at * 1000 - Date.now() > FRESH_FOR_MS;

/** Returns the session, renewed if it is about to expire, or null if nobody is signed in. */
export async function getCurrentSession(): Promise<AuthSession | null> {
  const cache = currentCache();
  if (cache.session === null) return null;
  if (cache.session && isSessionFresh(cache.session)) return cache.session;
  cache.reading ??= loadSession(cache).finally(() => {
    cache.reading = undefined;
  });
  return cache.reading;
}

/** Clears the client's last failure, which it would otherwise repeat for a minute without a request. */
function freshClientFor({ region }: SessionCache) {
  const client = clientFor(region.id);
  // biome-ignore lint/complexity/useLiteralKeys: TypeScript lets nothing else reach a protected member
  client.auth['lastRefreshFailure'] = null;
  return client;
}

async function loadSession(cache: SessionCache) {
  const { data, error } = await freshClientFor(cache).auth.getSession();
  if (cache !== currentCache()) throw new Error('Auth region changed during session read');
  if (error) {
    console.warn('Error getting current session:', error);
    if (!isMissingSessionError(error)) throw error;
  }
  // Null if the user has signed out meanwhile.
  if (cache.session !== null) cache.session = data.session;
  return cache.session;
}

/** Renews even valid tokens. If the session no longer exists, signs the user out and returns null. */
export async function refreshSession(): Promise<AuthSession | null> {
  const cache = currentCache();
  cache.refreshing ??= requestNewTokens(cache).finally(() => {
    cache.refreshing = undefined;
  });
  return cache.refreshing;
}

async function requestNewTokens(cache: SessionCache) {
  const client = freshClientFor(cache);
  const { data, error } = await client.auth.refreshSession();
  if (cache !== currentCache()) throw new Error('Auth region changed during refresh');
  if (!error) {
    cache.session = data.session;
    return data.session;
  }
  if (!isMissingSessionError(error)) throw error;

  if (isRefreshTokenRevokedError(error)) reportRevokedRefreshToken(error);
  cache.session = null;
  await endSession(client, 'local').catch(() => {});
  return null;
}

function reportRevokedRefreshToken(error: unknown) {
  console.warn('[auth] Refresh token invalidated — signing out.', error);
  try {
    crashReporter.captureMessage('auth.refresh_token_invalidated', {
      level: 'warning',
      tags: { area: 'auth', reason: 'refresh_token_revoked' },
    });
  } catch {
    // The user can sign in again without this report.
  }
}

export async function getCurrentUser(): Promise<User | null> {
  const loadUser = () => clientFor(getActiveRegion().id).auth.getUser();
  const first = await loadUser();
  const isTokenRefused = asRecord(first.error).code === 'bad_jwt';
  const { data, error } = isTokenRefused && (await refreshSession()) ? await loadUser() : first;
  if (error) console.warn('Error getting current user:', error);
  return data.user;
}

export async function isAccountGone() {
  const { error } = await clientFor(getActiveRegion().id).auth.getUser();
  return asRecord(error).code === 'user_not_found';
}

/** Returns whether the service has ended the session. If it can't be reached, only this device is signed out. */
export async function signOut(scope: SignOutScope = 'global') {
  const cache = currentCache();
  try {
    const isRevoked = await endSession(clientFor(cache.region.id), scope);
    cache.session = null;
    return isRevoked;
  } catch (error) {
    console.warn('Error signing out:', error);
    throw error;
  }
}

/** Ends the session on this device without asking the service. */
export async function discardSession() {
  const cache = currentCache();
  await removeSession(clientFor(cache.region.id));
  cache.session = null;
}

// Only this private method removes a session that can't be revoked. So the client's version is pinned.
// biome-ignore lint/complexity/useLiteralKeys: TypeScript lets nothing else reach a private member
const removeSession = (client: SupabaseClient) => client.auth['_removeSession']();

async function endSession(client: SupabaseClient, scope: SignOutScope) {
  const error = await revokeSession(client, scope);
  if (!error) return true;
  if (!isUnreachableAuthError(error)) throw error;

  console.warn('[Auth] Sign-out revoke unreachable; clearing local session:', error);
  await removeSession(client);
  return false;
}

/** Offline, the client would try for half a minute to renew an expired token. */
const RENEWAL_TIMEOUT_MS = 5000;

async function revokeSession(client: SupabaseClient, scope: SignOutScope): Promise<unknown> {
  // Only a valid token can be revoked, so `getSession` first renews an expired one.
  const renewalError = client.auth.getSession().then(errorOf, (error) => error);
  const hasResponded = await withRequestDeadline(() => renewalError, RENEWAL_TIMEOUT_MS).then(
    (error) => !isUnreachableAuthError(error),
    () => false,
  );
  if (!hasResponded) {
    // Only the service can sign out all devices, so this waits longer if it is just slow.
    const isWorthWaiting = scope === 'global' && (await isServerReachable());
    if (!isWorthWaiting || isUnreachableAuthError(await renewalError))
      // With the status 0, `endSession` signs out only this device.
      return { status: 0, message: 'The expired token could not be renewed' };
  }
  return client.auth.signOut({ scope }).then(errorOf, (error) => error);
}

const errorOf = ({ error }: { error: unknown }) => error;

/** Whether the service responds without a server error. */
function isServerReachable() {
  const { url, anonKey } = getRegion(getActiveRegion().id);
  const checkHealth = (signal: AbortSignal) =>
    fetch(`${url}/auth/v1/health`, { headers: { apikey: anonKey }, signal });
  return withRequestDeadline(checkHealth).then(
    ({ status }) => status < 500,
    () => false,
  );
}

/** Revokes a session that this device has already removed. */
export const revokeToken = async (token: string, scope: SignOutScope) =>
  !errorOf(await clientFor(getActiveRegion().id).auth.admin.signOut(token, scope));
