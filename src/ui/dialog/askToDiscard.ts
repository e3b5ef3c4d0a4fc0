import { currentCopy } from '@/i18n/copy';
import { getUnsavedCopy } from '@/i18n/unsaved.copy';
import { showAlert } from '@/services/alerts';

type Details = {
  /** The form's name, for the question: another screen may cover the form. */
  name?: string;
  /** Replaces the sentence with the name. */
  message?: string;
  /** Called if the user keeps the text. */
  stay?: () => void;
};

let latest = new AbortController();

/**
 * Asks before something that the user has written is discarded. If they press a browser's back button meanwhile, a new
 * question replaces this one.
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
