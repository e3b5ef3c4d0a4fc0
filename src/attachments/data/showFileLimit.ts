import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';

/** Tells the user that a message can have up to `count` files, and that the others weren't attached. */
export function showFileLimit(count: number) {
  const { text, formatNumber } = currentCopy(getChatSecondaryCopy);
  showAlert(
    text('attachment.limitTitle'),
    text('attachment.limitDescription', { count: formatNumber(count) }),
  );
}
