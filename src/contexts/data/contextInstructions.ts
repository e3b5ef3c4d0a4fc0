import { useMutation } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { cacheEdit, optimistically } from '@/services/optimistic';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { ContextRecord } from './contextRecord';
import { readInstructions } from './instructionRules';
import { invalidate } from './projectChanges';
import { projectPath } from './projects';

/** Resolves with the list as the service has stored it. */
export function useUpdateContextInstructions(contextId: string) {
  const detail = queryKeys.contexts.detail(contextId);
  const project = queryKeys.projects.detail(contextId);
  const write = (instructions_list: string[]) => (context?: ContextRecord | null) =>
    context && { ...context, instructions_list };

  return useMutation({
    async mutationFn(instructions_list: string[]) {
      const answer = await callApi(projectPath(contextId), {
        method: 'PATCH',
        body: { instructions_list },
        fallbackMessage: (status) => `Failed to save instructions (${status})`,
      });
      return readInstructions(asRecord(answer.project).instructions_list);
    },
    ...optimistically((list: string[]) => [cacheEdit(detail, write(list))]),
    onSuccess(stored) {
      for (const key of [detail, project]) queryClient.setQueryData(key, write(stored));
      invalidate(project);
    },
  });
}
