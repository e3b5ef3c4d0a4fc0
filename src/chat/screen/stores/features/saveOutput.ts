/*
 * Sends an assistant's reply to the chosen contexts through a request that the caller passes in,
 * then tells the user the outcome in an alert. The counts in the summary decide both the alert's
 * text and whether the sheet closes, while the single results only feed the log. A request that
 * throws is logged and shown as a chat error instead.
 */
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { showAlert } from '@/services/alerts';
import type { ContextId } from '@/services/ids';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { closeSheet } from '../sheets';

type Summary = { saved: number; duplicates: number; failed: number };

/** Saves a reply in contexts (`projectIds`). The contexts feature provides this request. */
export type SaveOutput = (request: {
  projectIds: ContextId[];
  message: { id: string; chatId?: string; role: 'assistant'; content: string; modelName?: string };
}) => Promise<{ summary: Summary; results: { status: string; message?: string | null }[] }>;

/** If saving fails, the sheet stays open. By the end, the user may have closed it, or opened it for another reply. */
export async function saveReplyToContexts(
  chat: ChatSession,
  { reply, chatId }: { reply: ChatMessage; chatId?: string },
  projectIds: ContextId[],
  save: SaveOutput,
) {
  const { id, content, model_used } = reply;
  try {
    const { summary, results } = await save({
      projectIds,
      message: {
        id,
        chatId,
        role: 'assistant',
        content,
        modelName: model_used ?? undefined,
      },
    });
    const failure = results.find(({ status }) => status === 'failed');
    if (failure) console.warn('[Home] Save output partial failure:', failure.message);
    showAlert(...describeSave(summary));
    // A duplicate counts as success, as the reply is in that context either way. So 1 saved and 1
    // failed closes the sheet, but 0 saved and 1 failed doesn't.
    const isSaved = summary.saved + summary.duplicates > 0;
    if (isSaved && chat.sheets.snapshot().saveOutput === reply) closeSheet(chat, 'saveOutput');
  } catch (error) {
    console.warn('[Chat] Save output failed:', error);
    showChatError('save.failed');
  }
}

export function describeSave({ saved, duplicates, failed }: Summary): [title: string, message: string] {
  const { text, formatNumber } = currentCopy(getChatScreenCopy);
  const counts = {
    saved: formatNumber(saved),
    duplicates: formatNumber(duplicates),
    failed: formatNumber(failed),
  };
  // This has to come before the check of `failed`: 0 saved and 2 failed is a plain failure, not a
  // partial one.
  if (saved + duplicates === 0) return [currentCopy(getFailuresCopy).notSaved, text('save.failed')];
  if (failed > 0) {
    return [text('save.partialTitle'), text('save.partialSummary', { ...counts, details: '' })];
  }
  if (saved === 0) return [text('save.alreadyTitle'), text('save.alreadyBody')];
  // For example, 2 saved and 1 duplicate give `save.savedWithDuplicates`, and 1 saved alone gives
  // `save.savedOne`.
  const key = `save.saved${saved === 1 ? 'One' : ''}${duplicates > 0 ? 'WithDuplicates' : ''}` as const;
  return [text('save.savedTitle'), text(key, counts)];
}
