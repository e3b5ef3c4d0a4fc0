import { currentCopy } from '@/i18n/copy';
import { getUnsavedCopy } from '@/i18n/unsaved.copy';
import { showAlert } from '@/services/alerts';

/** Before something written is thrown away. Leaving the question keeps it. */
export function askToDiscard(discard: () => void, message?: string) {
  const copy = currentCopy(getUnsavedCopy);
  showAlert(copy.question, message, [
    { text: copy.keepEditing, style: 'cancel' },
    { text: copy.discard, style: 'destructive', onPress: discard },
  ]);
}
