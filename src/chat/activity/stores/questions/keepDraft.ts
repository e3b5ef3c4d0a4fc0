import { parseStoredDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import type { Store } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { debounce } from '@/services/timing';
import { patch, type Stop, stopAll, watchValue } from '@/services/watchStores';
import {
  deleteQuestionnaireDraft,
  readQuestionnaireDraft,
  writeQuestionnaireDraft,
} from '../questionnaireMemory';
import type { CardState } from './cardState';

/** The composer knows a draft only by its request's id. */
export type DraftKeys = { draftKey: string; requestId: string };

const SAVE_PAUSE_MS = 250;

/** The draft is still on the card and in memory. */
const ignore = () => null;

/** Restores a card's draft, and from then on keeps each change until the answers are sent. */
export function keepDraft(state: Store<CardState>, { draftKey, requestId }: DraftKeys): Stop {
  function draftToKeep() {
    const { phase, draft } = state.snapshot();
    return phase === 'loading' || phase === 'sent' ? undefined : draft;
  }

  const save = debounce(() => {
    const draft = draftToKeep();
    if (draft) keyValueStore.setItem(draftKey, JSON.stringify(draft)).catch(ignore);
  }, SAVE_PAUSE_MS);

  async function restore() {
    const stored = await keyValueStore.getItem(draftKey).catch(ignore);
    const { phase, draft } = state.snapshot();
    if (phase !== 'loading') return;
    const kept = readQuestionnaireDraft(draftKey) ?? parseStoredDraft(stored) ?? draft;
    patch(state, { draft: kept, phase: 'answering' });
  }

  void restore();
  return stopAll([
    watchValue([state], draftToKeep, (draft) => {
      if (!draft) return;
      for (const key of [draftKey, requestId]) writeQuestionnaireDraft(key, draft);
      save();
    }),
    onForegroundChange((isActive) => isActive || save.flush()),
    save.flush,
  ]);
}

export function forgetDraft({ draftKey, requestId }: DraftKeys) {
  for (const key of [draftKey, requestId]) deleteQuestionnaireDraft(key);
  keyValueStore.removeItem(draftKey).catch(ignore);
}
