import { useLayoutEffect, useState } from 'react';
import { useStore } from '@/services/createStore';
import { type Commit, createDraftSaveQueue } from './draftSaveQueue';

export type DraftSave = ReturnType<typeof useDebouncedCommit>;

/** Ties a save queue to an open editor. */
export function useDebouncedCommit<Draft>(
  draft: Draft,
  commit: Commit<Draft>,
  delay = 600,
  { enabled = true, valid = true } = {},
) {
  const [queue] = useState(() => createDraftSaveQueue(draft, commit, delay));
  useLayoutEffect(() => {
    queue.activate();
    return queue.dispose;
  }, [queue]);
  // First, so that the change which makes a draft valid again is scheduled.
  useLayoutEffect(
    () => queue.configure(commit, { enabled, valid, delay }),
    [queue, commit, enabled, valid, delay],
  );
  // With the drawing: a Back that follows it at once must find the change in the queue.
  useLayoutEffect(() => queue.update(draft), [queue, draft]);

  const state = useStore({ snapshot: queue.getSnapshot, subscribe: queue.subscribe });
  return { ...state, flush: queue.flush, discard: queue.discard };
}
