import { callApi } from '@/services/callApi';
import { mayHaveActed } from '@/services/makeOnce';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { invalidate } from './contextChanges';
import { readContextResource } from './contextReads';
import type { ContextRecord } from './contextRecord';
import { mergeInstructions, readInstructions } from './instructionRules';
import { projectPath } from './ownContexts';

const FAILURE = 'Failed to save instructions';

const readStored = async (contextId: string) => {
  const { project } = await readContextResource(projectPath(contextId), FAILURE, undefined, { documents: 0 });
  return readInstructions(asRecord(project).instructions_list);
};

async function send(contextId: string, instructions_list: string[]) {
  try {
    const answer = await callApi(projectPath(contextId), {
      method: 'PATCH',
      body: { instructions_list },
      fallbackMessage: (status) => `${FAILURE} (${status})`,
    });
    return readInstructions(asRecord(answer.project).instructions_list);
  } catch (error) {
    const stored = mayHaveActed(error) ? await readStored(contextId).catch(() => null) : null;
    if (JSON.stringify(stored) !== JSON.stringify(instructions_list)) throw error;
    return instructions_list;
  }
}

/**
 * The service takes only the whole list. It is read again first, so that what others have written since
 * the user began, from `before`, isn't undone.
 */
export async function saveInstructions(contextId: string, items: string[], before: string[]) {
  const stored = await send(contextId, mergeInstructions(items, before, await readStored(contextId)));
  const write = (context?: ContextRecord | null) => context && { ...context, instructions_list: stored };
  const keys = [queryKeys.contexts.detail(contextId), queryKeys.projects.detail(contextId)];
  for (const queryKey of keys) {
    // A read from before the save would bring the old list back.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, write);
  }
  invalidate(...keys);
}
