import { useEffect, useState } from 'react';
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
  useEffect(() => {
    queue.activate();
    return queue.dispose;
  }, [queue]);
  // First, so that the change which makes a draft valid again is scheduled.
  useEffect(() => queue.configure(commit, { enabled, valid, delay }), [queue, commit, enabled, valid, delay]);
  useEffect(() => queue.update(draft), [queue, draft]);

  const state = useStore({ snapshot: queue.getSnapshot, subscribe: queue.subscribe });
  return { ...state, flush: queue.flush, discard: queue.discard };
}
