import { callApi } from '@/services/callApi';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { apiPath } from '@/services/requests';
import { discardSession, isAccountGone } from '@/services/session/session';
import { signedInUserId } from '@/services/session/userChange';
import { forgetUser } from './forgetUser';
import { settingsText, showMessage } from './settingsAlerts';

/** The user can't close the dialog during the request, so the request has to end. */
const DEADLINE_MS = 120_000;

const requestDeletion = () =>
  // biome-ignore lint/plugin: If the response is lost, `deleteAccount` checks whether the account still exists.
  callApi(apiPath`user/delete`, {
    // The service accepts only this phrase, in any language.
    body: { confirmation: 'DELETE MY ACCOUNT' },
    deadlineMs: DEADLINE_MS,
    toError({ body }) {
      console.error('Account deletion request failed:', body);
      return new Error(settingsText('delete.failed'));
    },
  });

type Callbacks = { onDeleted: () => void; signOut: () => Promise<void> };

/** `typed` must be the confirmation phrase in the user's language. */
export async function deleteAccount(typed: string, { onDeleted, signOut }: Callbacks) {
  // Keyboards may encode the same letters in different ways.
  if (typed.trim().normalize() !== settingsText('delete.confirmationPhrase').normalize())
    return showMessage('common.error', 'delete.confirmationMismatch');

  // Another user may sign in during the request, in another tab.
  const userId = signedInUserId();
  try {
    await requestDeletion();
  } catch (error) {
    if (error instanceof NotAuthenticatedError) return showMessage('common.error', 'export.signInAgain');
    console.error('Account deletion failed:', error);
    // The response may have been lost although the account was deleted.
    if (!(await isAccountGone())) return showMessage('delete.failureTitle', 'delete.unavailable');
  }
  onDeleted();
  // The auth service may refuse to sign out a user who no longer exists.
  await signOut().catch(discardSession);
  if (userId) await forgetUser(userId).catch((error) => console.error('Drafts stay on the device:', error));
}
