// The assistant follows a context's instructions whenever a chat uses the context.

import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { makeOnce } from '@/services/makeOnce';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { invalidateQueries } from './contextChanges';
import { type ContextRecord, readContext } from './contextRecord';
import { checkInstructions, cleanInstructions } from './instructionRules';
import { projectPath, readOwnContext } from './ownContexts';

const FAILURE = 'Failed to save instructions';
export const INSTRUCTIONS_FORM = 'instructions';

/** The service only accepts a whole list, so the form reads the current one before it saves. */
export const readInstructionsForm = async (contextId: ContextId) => ({
  items: (await readOwnContext(contextId))?.instructions_list ?? [],
});

/** After a lost response, a list that was stored isn't sent again, as that could undo other people's changes. */
const send = (contextId: ContextId, instructions_list: string[]) =>
  makeOnce(
    `instructions ${contextId} ${JSON.stringify(instructions_list)}`,
    async () => {
      const response = await callApi(projectPath(contextId), {
        method: 'PATCH',
        body: { instructions_list },
        fallbackMessage: (status) => `${FAILURE} (${status})`,
      });
      return readContext(asRecord(response.project)).instructions_list;
    },
    async () => {
      const { items } = await readInstructionsForm(contextId);
      return JSON.stringify(items) === JSON.stringify(instructions_list) ? items : undefined;
    },
  );

/** Others have added instructions, so the list is too long. The form then shows theirs, too. */
export class TooManyInstructions extends Error {}

export async function saveInstructions(contextId: ContextId, items: string[]) {
  if (checkInstructions(items, []).isOverBudget) throw new TooManyInstructions();
  const stored = await send(contextId, cleanInstructions(items));
  const write = (context?: ContextRecord | null) => context && { ...context, instructions_list: stored };
  const keys = [queryKeys.contexts.detail(contextId), queryKeys.projects.detail(contextId)];
  for (const queryKey of keys) {
    // A response from before the save would bring back the old list.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, write);
  }
  invalidateQueries(...keys);
}
