import { callApi } from '@/services/callApi';
import { mayHaveActed } from '@/services/makeOnce';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { unsentForm } from '@/services/unsent';
import { invalidate } from './contextChanges';
import { readContextResource } from './contextReads';
import { type ContextRecord, readContext } from './contextRecord';
import { judgeInstructions, mergeInstructions } from './instructionRules';
import { projectPath } from './ownContexts';

const FAILURE = 'Failed to save instructions';
export const INSTRUCTIONS_FORM = 'instructions';

const readStored = async (contextId: string) => {
  const { project } = await readContextResource(projectPath(contextId), FAILURE, undefined, { documents: 0 });
  return readContext(asRecord(project)).instructions_list;
};

async function send(contextId: string, instructions_list: string[]) {
  try {
    const answer = await callApi(projectPath(contextId), {
      method: 'PATCH',
      body: { instructions_list },
      fallbackMessage: (status) => `${FAILURE} (${status})`,
    });
    return readContext(asRecord(answer.project)).instructions_list;
  } catch (error) {
    const stored = mayHaveActed(error) ? await readStored(contextId).catch(() => null) : null;
    if (JSON.stringify(stored) !== JSON.stringify(instructions_list)) throw error;
    return instructions_list;
  }
}

/**
 * The service takes only the whole list. It is read again first, so that what others have written since
 * the user began, from `before`, isn't undone. Where there is no room for all of it, the form shows them
 * together, for the user to choose.
 */
export async function saveInstructions(contextId: string, items: string[], before: string[]) {
  const now = await readStored(contextId);
  const merged = mergeInstructions(items, before, now);
  if (judgeInstructions(merged, now).isOverBudget) {
    const form = unsentForm<{ items: string[] }>(contextId, INSTRUCTIONS_FORM);
    form.discard();
    form.change({ items: merged }, { items: now });
    throw new Error('Others have added instructions, and there is no room for all');
  }
  const stored = await send(contextId, merged);
  const write = (context?: ContextRecord | null) => context && { ...context, instructions_list: stored };
  const keys = [queryKeys.contexts.detail(contextId), queryKeys.projects.detail(contextId)];
  for (const queryKey of keys) {
    // A read from before the save would bring the old list back.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, write);
  }
  invalidate(...keys);
}
