import { callApi } from '@/services/callApi';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { apiPath } from '@/services/requests';
import { discardSession, isAccountGone } from '@/services/session/session';
import { signedInUserId } from '@/services/session/userChange';
import { forgetUser } from './forgetUser';
import { settingsText, tell } from './settingsAlerts';

/** The dialog can't be left meanwhile. */
const DEADLINE_MS = 120_000;

const requestDeletion = () =>
  // biome-ignore lint/plugin: Without an answer `deleteAccount` asks whether the account is gone.
  callApi(apiPath`user/delete`, {
    // The service knows this phrase only, whichever one the user typed.
    body: { confirmation: 'DELETE MY ACCOUNT' },
    deadlineMs: DEADLINE_MS,
    toError({ body }) {
      console.error('Account deletion request failed:', body);
      return new Error(settingsText('delete.failed'));
    },
  });

type Steps = { onDeleted: () => void; signOut: () => Promise<void> };

/** Deletes the account when the user has typed their language's phrase, or tells them why not. */
export async function deleteAccount(typed: string, { onDeleted, signOut }: Steps) {
  // Keyboards compose the same letters in different ways.
  if (typed.trim().normalize() !== settingsText('delete.confirmationPhrase').normalize())
    return tell('common.error', 'delete.confirmationMismatch');

  // In another tab somebody else may sign in meanwhile.
  const userId = signedInUserId();
  try {
    await requestDeletion();
  } catch (error) {
    if (error instanceof NotAuthenticatedError) return tell('common.error', 'export.signInAgain');
    console.error('Account deletion failed:', error);
    // The answer may have been lost, and the account be gone all the same.
    if (!(await isAccountGone())) return tell('delete.failureTitle', 'delete.unavailable');
  }
  onDeleted();
  // The auth service may refuse to sign out a user whom it no longer knows.
  await signOut().catch(discardSession);
  if (userId) await forgetUser(userId).catch((error) => console.error('Drafts stay on the device:', error));
}
