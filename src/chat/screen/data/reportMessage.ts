/*
 * Lets the user report a message to the service: checks the ids, asks for a reason, sends it and
 * tells how that went.
 */
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { callApi } from '@/services/callApi';
import { isUuid } from '@/services/isUuid';
import { makeSure } from '@/services/makeOnce';
import { apiPath } from '@/services/requests';

/** The service gets the reason in English, whatever the user's language is. */
const REASONS = [
  ['menu.harmful', 'Harmful content'],
  ['menu.inaccurate', 'Inaccurate information'],
  ['menu.inappropriate', 'Inappropriate content'],
] as const;

export function reportMessage(messageId: string, chatId: string | null) {
  const { text } = currentCopy(getChatSecondaryCopy);
  // Messages that still have a temporary id, such as "temp-user-1", can't be reported.
  if (!isUuid(messageId) || !isUuid(chatId ?? '')) {
    return showAlert(text('menu.cannotReport'), text('menu.cannotReportDescription'));
  }

  async function submitReport(reason: string) {
    try {
      const body = { message_id: messageId, chat_id: chatId, reason };
      // Awaited inside the `try`, so that the thanks appear only after success and a failure
      // reaches the `catch`.
      await makeSure(() => callApi(apiPath`chat/report`, { method: 'POST', body, deadlineMs: 15_000 }));
      showAlert(text('menu.reportSubmitted'), text('menu.reportThanks'));
    } catch (error) {
      console.warn('[chat/report] Report rejected:', error);
      showAlert(text('menu.reportFailed'), text('action.retry'));
    }
  }

  // Nothing is sent until a reason is pressed. `submitReport` handles its own errors, so its
  // promise can be ignored.
  showAlert(text('menu.reportTitle'), text('menu.reportQuestion'), [
    ...REASONS.map(([label, reason]) => ({ text: text(label), onPress: () => void submitReport(reason) })),
    { text: text('action.cancel'), style: 'cancel' },
  ]);
}
