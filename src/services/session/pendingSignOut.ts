/*
 * Keeps a mark in the key-value store while a sign-out runs, so that one cut short by the app's
 * end can be completed later. The mark's value is the scope of the sign-out, which decides at the
 * next start how widely the token is revoked.
 */
import { createStore } from '../createStore';
import { keyValueStore } from '../device/storage/keyValueStore';
import { asRecord, asText, parseJson } from '../parse';
import { readStoredSession } from './readStoredSession';
import { sessionStorageKey } from './regions';
import { discardSession, revokeToken, type SignOutScope } from './session';
import { getActiveRegionIdSync } from './supabase';

const KEY = 'marrowtide_signing_out';

export const isSigningOut = createStore(false);

/** If the app ends during the sign-out, `finishInterruptedSignOut` completes it at the next start. */
export async function whileSigningOut<Result>(scope: SignOutScope, task: () => Promise<Result>) {
  isSigningOut.set(true);
  await keyValueStore.setItem(KEY, scope).catch(() => {});
  try {
    return await task();
  } finally {
    await keyValueStore.removeItem(KEY).catch(() => {});
    isSigningOut.set(false);
  }
}

/** Call this at the start, before anything uses the stored session. */
export async function finishInterruptedSignOut(onOthersStillSignedIn: () => void) {
  const scope = await keyValueStore.getItem(KEY).catch(() => null);
  if (!scope) return;
  // Has to be read before `discardSession`, since the token is still needed for the revocation.
  const stored = parseJson(await readStoredSession(sessionStorageKey(getActiveRegionIdSync())));
  await discardSession();
  // The mark goes last: if the app ends before this, the next start tries again.
  await keyValueStore.removeItem(KEY);

  const token = asText(asRecord(stored).access_token);
  if (!token) return;
  // Not awaited, so a slow network doesn't hold up the start.
  const revocation = revokeToken(token, scope === 'local' ? scope : 'global').catch(() => false);
  void revocation.then((isRevoked) => {
    if (!isRevoked && scope !== 'local') onOthersStillSignedIn();
  });
}
