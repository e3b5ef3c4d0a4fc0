// Saves an assistant's reply, or a whole chat, as a document in one or more contexts.

import { useMutation } from '@tanstack/react-query';
import { reloadDocumentsRepeatedly } from '@/contexts/data/documents/contextDocuments';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { makeSure } from '@/services/makeOnce';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';

export type SaveOutputRequest = {
  projectIds: ContextId[];
  message: { id: string; chatId?: string; role: 'assistant'; content: string; modelName?: string };
};

/**
 * Sends one reply to several contexts. The service reports on each of them, so the call can
 * succeed although some contexts have failed. Missing counts become 0.
 */
async function saveOutput(body: SaveOutputRequest) {
  const response = await makeSure(() =>
    callApi(apiPath`context/save-output`, {
      body,
      fallbackMessage: 'Failed to save output to context',
    }),
  );
  const { saved, duplicates, failed } = asRecord(response.summary);
  return {
    summary: {
      saved: asNumber(saved) ?? 0,
      duplicates: asNumber(duplicates) ?? 0,
      failed: asNumber(failed) ?? 0,
    },
    results: asRecords(response.results, (result) => ({
      projectId: asText(result.projectId) ?? '',
      status: asText(result.status) ?? '',
      message: asText(result.message),
    })),
  };
}

export const useSaveOutputToContexts = () =>
  useMutation({
    mutationFn: saveOutput,
    // Reloads only the contexts that may contain the document. With the statuses "saved",
    // "duplicate" and "failed", the first two are reloaded.
    onSuccess({ results }) {
      // A "duplicate" may be the new document, if the first try's response was lost.
      const saved = results.filter(({ status }) => status !== 'failed');
      for (const { projectId } of saved) reloadDocumentsRepeatedly(projectId);
    },
  });

async function saveChat(body: { projectIds: ContextId[]; chatId: string }) {
  // Counts the requests of this one save, including those that fail, because it goes up before the
  // call. If the first request queues two contexts and its response is lost, the second reports 0
  // queued and 2 skipped. The result is then 2 queued and 0 skipped, which is what the user's
  // action did.
  let tries = 0;
  const response = await makeSure(() => {
    tries++;
    return callApi(apiPath`context/save-chat`, { body, fallbackMessage: 'Failed to add chat to context' });
  });
  const [queued, skipped] = [asNumber(response.queued) ?? 0, asNumber(response.skipped) ?? 0];
  // After a lost response, the second request skips what the first has queued.
  return tries > 1 ? { queued: queued + skipped, skipped: 0 } : { queued, skipped };
}

export const useSaveChatToContexts = () =>
  useMutation({
    mutationFn: saveChat,
    // This response has only totals and doesn't say which contexts were skipped, so all the chosen
    // ones are reloaded.
    onSuccess(_response, { projectIds }) {
      for (const projectId of projectIds) reloadDocumentsRepeatedly(projectId);
    },
  });
