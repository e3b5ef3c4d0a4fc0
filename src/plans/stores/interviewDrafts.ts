import { readMessageAttachments } from '@/chat/data/attachments/messageAttachment';
import type { PlanInterviewPayload } from '@/chat/data/markers/planQuestions';
import { createStore, type Store } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asRecord, asText, asTexts, parseJson } from '@/services/parse';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import type { AnswerDraft, AnswerDrafts } from '../data/questions/answerDrafts';

type Interview = Pick<PlanInterviewPayload, 'goal' | 'questions'>;

const opened = new Map<string, Store<AnswerDrafts>>();
onUserChange(() => opened.clear());

const keyOf = (chatId: string | null, { goal, questions }: Interview) =>
  `marrowtide:planInterviewDraft:v1:${signedInUserId()}:${chatId}:${JSON.stringify([goal, questions])}`;

/** What the user has entered before a plan. It stays on the device until it is sent, as that of questionnaires does. */
export function interviewDraftsOf(chatId: string | null, interview: Interview): Store<AnswerDrafts> {
  const key = keyOf(chatId, interview);
  const known = opened.get(key);
  if (known) return known;

  const nothing: AnswerDrafts = {};
  const drafts = createStore(nothing);
  opened.set(key, drafts);
  drafts.subscribe(() => {
    if (opened.get(key) === drafts)
      keyValueStore.setItem(key, JSON.stringify(drafts.snapshot())).catch(() => {});
  });
  void keyValueStore
    .getItem(key)
    .then((stored) => stored && drafts.set((now) => (now === nothing ? readDrafts(stored) : now)))
    .catch(() => {});
  return drafts;
}

export function forgetInterviewDrafts(chatId: string | null, interview: Interview) {
  const key = keyOf(chatId, interview);
  opened.delete(key);
  keyValueStore.removeItem(key).catch(() => {});
}

const readDrafts = (stored: string): AnswerDrafts =>
  Object.fromEntries(
    Object.entries(asRecord(parseJson(stored))).map(([id, draft]) => [id, readDraft(draft)]),
  );

function readDraft(value: unknown): AnswerDraft {
  const { selected, text, files } = asRecord(value);
  return { selected: asTexts(selected), text: asText(text) ?? '', files: readMessageAttachments(files) };
}
