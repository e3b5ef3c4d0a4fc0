/*
 * Shows an alert that says how many files can be attached, with the count formatted by the current
 * copy.
 */
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';

export function showFileLimit(count: number) {
  const { text, formatNumber } = currentCopy(getChatSecondaryCopy);
  showAlert(
    text('attachment.limitTitle'),
    text('attachment.limitDescription', { count: formatNumber(count) }),
  );
}
