import { currentCopy } from '@/i18n/copy';
import { getUnsavedCopy } from '@/i18n/unsaved.copy';
import { showAlert } from '@/services/alerts';

type Details = {
  /** The form's name, if other screens may cover it. */
  name?: string;
  /** Replaces the text that contains the name. */
  message?: string;
  /** Called if the user doesn't discard it. */
  stay?: () => void;
};

let latest = new AbortController();

/**
 * Asks before something that the user has written is discarded. Closing the question keeps it. In browsers, the back
 * button can be pressed while the question is open, and then a new question replaces it.
 */
export function askToDiscard(discard: () => void, { name, message, stay }: Details = {}) {
  const copy = currentCopy(getUnsavedCopy);
  latest.abort();
  latest = new AbortController();
  showAlert(
    copy.question,
    message ?? (name && copy.unsavedIn(name)),
    [
      { text: copy.keepEditing, style: 'cancel', onPress: stay },
      { text: copy.discard, style: 'destructive', onPress: discard },
    ],
    { onDismiss: stay, until: latest.signal },
  );
}
