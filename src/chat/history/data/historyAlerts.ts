import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { showAlert } from '@/services/alerts';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { haptics } from '@/services/device/system/haptics';
import { getChatLibraryCopy } from '../chatLibrary.copy';

const showError = (message: string) =>
  showAlert(currentCopy(getChatSecondaryCopy).text('action.error'), message);

type Feedback = { success?: keyof typeof haptics; failure?: string };

/** Vibrates on success and failure, and shows `failure` in an alert. Resolves with whether the change succeeded. */
export const reportOutcome = (change: Promise<unknown>, { success = 'success', failure }: Feedback = {}) =>
  change.then(
    () => {
      haptics[success]();
      return true;
    },
    () => {
      haptics.error();
      if (failure) showError(failure);
      return false;
    },
  );

/** For the drawer, whose list doesn't show in which folder a chat is. */
export function showMoveFailed(error: unknown) {
  haptics.error();
  const message = getUserFacingErrorMessage(error, currentCopy(getSafeErrorCopy).description);
  showAlert(currentCopy(getChatLibraryCopy).folderPicker.moveTitle, message);
}

/** For a folder's list, where the user sees that the chat is still there. */
export const logFailedMove = (error: unknown) => console.warn('[ChatFolders] The chat was not moved:', error);

export function confirmDeletion(title: string, message: string, onDelete: () => void) {
  const { text } = currentCopy(getChatSecondaryCopy);
  showAlert(title, message, [
    { text: text('action.cancel'), style: 'cancel' },
    { text: text('action.delete'), style: 'destructive', onPress: onDelete },
  ]);
}

/** Says whether a chat was added to contexts. Resolves with whether the sheet for that can close. */
export function reportChatAdded(request: Promise<{ queued: number; skipped: number }>) {
  const { text, formatNumber } = currentCopy(getIosChatSurfacesCopy);
  const count = (what: 'chatQueued' | 'skipped', value: number) =>
    text(`drawer.${what}${value === 1 ? 'One' : 'Many'}`, { count: formatNumber(value) });

  return request.then(
    ({ queued, skipped }) => {
      const lines = [count('chatQueued', queued), ...(skipped > 0 ? [count('skipped', skipped)] : [])];
      showAlert(text('drawer.added'), lines.join('\n\n'));
      return true;
    },
    () => {
      showError(text('drawer.addContextFailed'));
      return false;
    },
  );
}
