import type { QuestionnaireDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import type { Store } from '@/services/createStore';
import { patch } from '@/services/watchStores';

export type CardState = {
  draft: QuestionnaireDraft;
  /** "loading": the stored draft is being read. "busy": answers are being sent, or files uploaded. */
  phase: 'loading' | 'answering' | 'busy' | 'sent';
  errorText: string;
  showAdvanced: boolean;
  /** Whether the service is reading the composer's text for answers. */
  inferring: boolean;
  /** The previous answers to the questions that were answered from the composer's text. */
  inferred: Record<string, string | string[] | undefined>;
  /** Whether the settings of a generated image are saved as the user's default. */
  settings: 'unsaved' | 'saving' | 'saved';
};

export function editDraft(state: Store<CardState>, changes: Partial<QuestionnaireDraft>) {
  const { draft, settings } = state.snapshot();
  patch(state, {
    draft: { ...draft, ...changes },
    settings: changes.answers && settings === 'saved' ? 'unsaved' : settings,
  });
}
