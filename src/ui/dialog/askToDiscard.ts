import { currentCopy } from '@/i18n/copy';
import { getUnsavedCopy } from '@/i18n/unsaved.copy';
import { showAlert } from '@/services/alerts';

type Details = {
  /** What the form is called, where it may stand below other screens. */
  name?: string;
  /** What is said of it in place of its name. */
  message?: string;
  /** Called when it is kept. */
  stay?: () => void;
};

let latest = new AbortController();

/**
 * Before something written is thrown away. Leaving the question keeps it. A browser's back button can be pressed over
 * the question: that asks anew, in its place.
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
