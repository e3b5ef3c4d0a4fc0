import { readStoredDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import type { Store } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { deviceRecords } from '@/services/deviceRecords';
import { debounce } from '@/services/timing';
import { patch, type Stop, stopAll, watchValue } from '@/services/watchStores';
import {
  deleteQuestionnaireDraft,
  readQuestionnaireDraft,
  writeQuestionnaireDraft,
} from '../questionnaireMemory';
import type { CardState } from './cardState';

/** The device stores the draft under `draftKey`. In memory, it is also found by `requestId`. */
export type DraftKeys = { draftKey: string; requestId: string };

const SAVE_PAUSE_MS = 250;

const drafts = deviceRecords('questionnaire:v2:', { days: 30 });

/** Restores a card's draft, and stores every change until the answers are sent. */
export function keepDraft(state: Store<CardState>, { draftKey, requestId }: DraftKeys): Stop {
  const record = drafts.at(draftKey);

  function draftToStore() {
    const { phase, draft } = state.snapshot();
    return phase === 'loading' || phase === 'sent' ? undefined : draft;
  }

  const save = debounce(() => {
    const draft = draftToStore();
    if (draft) void record.write(draft);
  }, SAVE_PAUSE_MS);

  async function restore() {
    const stored = await record.read();
    const { phase, draft } = state.snapshot();
    if (phase !== 'loading') return;
    const restored = readQuestionnaireDraft(draftKey) ?? readStoredDraft(stored) ?? draft;
    patch(state, { draft: restored, phase: 'answering' });
  }

  void restore();
  return stopAll([
    watchValue([state], draftToStore, (draft) => {
      if (!draft) return;
      for (const key of [draftKey, requestId]) writeQuestionnaireDraft(key, draft);
      save();
    }),
    // The system may end the app while it is in the background.
    onForegroundChange((isActive) => {
      if (!isActive) save.flush();
    }),
    save.flush,
  ]);
}

export function forgetDraft({ draftKey, requestId }: DraftKeys) {
  for (const key of [draftKey, requestId]) deleteQuestionnaireDraft(key);
  void drafts.at(draftKey).remove();
}
