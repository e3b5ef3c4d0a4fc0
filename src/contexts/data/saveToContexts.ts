import { useMutation } from '@tanstack/react-query';
import { invalidateDocuments } from '@/contexts/data/documents/contextDocuments';
import { callApi } from '@/services/callApi';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';

export type SaveOutputRequest = {
  projectIds: string[];
  message: { id: string; chatId?: string; role: 'assistant'; content: string; modelName?: string };
};

async function saveOutput(body: SaveOutputRequest) {
  const answer = await callApi(apiPath`context/save-output`, {
    body,
    fallbackMessage: 'Failed to save output to context',
  });
  const { saved, duplicates, failed } = asRecord(answer.summary);
  return {
    summary: {
      saved: asNumber(saved) ?? 0,
      duplicates: asNumber(duplicates) ?? 0,
      failed: asNumber(failed) ?? 0,
    },
    results: asRecords(answer.results, (result) => ({
      projectId: asText(result.projectId) ?? '',
      status: asText(result.status) ?? '',
      message: asText(result.message),
    })),
  };
}

export const useSaveOutputToContexts = () =>
  useMutation({
    mutationFn: saveOutput,
    onSuccess({ results }) {
      const saved = results.filter(({ status }) => status === 'saved');
      if (saved.length > 0) invalidateDocuments(...saved.map(({ projectId }) => projectId));
    },
  });

export const useSaveChatToContexts = () =>
  useMutation({
    async mutationFn(body: { projectIds: string[]; chatId: string }) {
      const { queued, skipped } = await callApi(apiPath`context/save-chat`, {
        body,
        fallbackMessage: 'Failed to add chat to context',
      });
      return { queued: asNumber(queued) ?? 0, skipped: asNumber(skipped) ?? 0 };
    },
    onSuccess: (_answer, { projectIds }) => invalidateDocuments(...projectIds),
  });
