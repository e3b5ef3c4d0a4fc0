import { inferQuestionnaireAnswers } from '@/chat/activity/data/questions/inferQuestionnaireAnswers';
import { collectAnswers } from '@/chat/activity/data/questions/questionnaireDraft';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import type { Store } from '@/services/createStore';
import { wait } from '@/services/timing';
import { patch, type Stop, watchValue } from '@/services/watchStores';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { type CardState, editDraft } from './cardState';

const TYPING_PAUSE_MS = 650;
const MIN_TEXT_CHARS = 3;

type Subject = { chatId: string; questions: HarnessQuestion[]; composer: ChatDraftStore };

/**
 * Fills in the answers that the composer's text contains. When the text changes, this is undone: `inferred` contains
 * the answers from before, undefined if there was none.
 */
export function inferFromComposer(state: Store<CardState>, { chatId, questions, composer }: Subject): Stop {
  function rollBack() {
    const { inferred, draft } = state.snapshot();
    if (Object.keys(inferred).length === 0) return;
    const before = { ...draft.answers, ...inferred };
    patch(state, { inferred: {} });
    // Leaves out questions that had no answer before.
    editDraft(state, { answers: collectAnswers(questions, ({ id }) => before[id]) });
  }

  async function infer(text: string, signal: AbortSignal) {
    await wait(TYPING_PAUSE_MS, signal);
    patch(state, { inferring: true });
    const found = await inferQuestionnaireAnswers(chatId, text, questions, signal).catch(() => ({}));
    if (signal.aborted) return;

    const { answers, manual } = state.snapshot().draft;
    // Don't replace what the user has answered in the card (`manual`).
    const newAnswers = Object.entries(found).filter(([id]) => !manual.includes(id));
    patch(state, {
      inferring: false,
      inferred: Object.fromEntries(newAnswers.map(([id]) => [id, answers[id]])),
    });
    if (newAnswers.length > 0)
      editDraft(state, { answers: { ...answers, ...Object.fromEntries(newAnswers) } });
  }

  function textToRead() {
    if (state.snapshot().phase !== 'answering') return null;
    return composer.isFromOtherChat() ? '' : composer.text();
  }

  return watchValue([state, composer], textToRead, (text) => {
    if (text === null) return;
    rollBack();
    if (text.trim().length < MIN_TEXT_CHARS) return;
    const inference = new AbortController();
    // `infer` only throws when it is cancelled.
    infer(text.trim(), inference.signal).catch(() => {});
    return () => {
      inference.abort();
      patch(state, { inferring: false });
    };
  });
}
