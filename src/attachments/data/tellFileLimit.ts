import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';

/** Tells the user that some files had no room, and that up to `count` can be attached. */
export function tellFileLimit(count: number) {
  const { text, formatNumber } = currentCopy(getChatSecondaryCopy);
  showAlert(
    text('attachment.limitTitle'),
    text('attachment.limitDescription', { count: formatNumber(count) }),
  );
}
