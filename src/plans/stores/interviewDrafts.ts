/*
 * Holds the answers typed into a plan interview in one store for each user, chat and interview,
 * and copies changes to a device record. Opening returns the store in memory or an empty one that
 * the record may fill later, so a caller must expect a change soon after. Both exported functions
 * share the map of open stores, and a store that is no longer in it stops writing.
 */
import { readMessageAttachments } from '@/attachments/data/messageAttachment';
import { createStore, type Store } from '@/services/createStore';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecord, asText, asTexts } from '@/services/parse';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import type { PlanInterviewPayload } from '@/turns/data/marks/planQuestions';
import type { AnswerDraft, AnswerDrafts } from '../data/questions/answerDrafts';

type Interview = Pick<PlanInterviewPayload, 'goal' | 'questions'>;

const opened = new Map<string, Store<AnswerDrafts>>();
onUserChange(() => opened.clear());

const records = deviceRecords('marrowtide:planInterviewDraft:v1:', { days: 30 });

/**
 * The goal and questions belong to the id, so an interview with other questions in the same chat
 * doesn't get these answers.
 */
const idOf = (chatId: string | null, { goal, questions }: Interview) =>
  `${signedInUserId()}:${chatId}:${JSON.stringify([goal, questions])}`;

/**
 * Returns the user's answers in an interview (the questions before a plan). The device stores them until they are sent.
 */
export function interviewDraftsOf(chatId: string | null, interview: Interview): Store<AnswerDrafts> {
  const id = idOf(chatId, interview);
  const openDrafts = opened.get(id);
  if (openDrafts) return openDrafts;

  // Compared by identity once the record has been read: a store that holds another object, even an
  // empty one, keeps it.
  const untouched: AnswerDrafts = {};
  const drafts = createStore(untouched);
  opened.set(id, drafts);
  const record = records.at(id);
  drafts.subscribe(() => {
    // False after the answers were sent, or after a sign-out.
    if (opened.get(id) === drafts) void record.write(drafts.snapshot());
  });
  // The stored drafts don't replace what the user has entered meanwhile.
  void record
    .read()
    .then(
      (stored) => stored && drafts.set((current) => (current === untouched ? readDrafts(stored) : current)),
    );
  return drafts;
}

export function forgetInterviewDrafts(chatId: string | null, interview: Interview) {
  const id = idOf(chatId, interview);
  // Without this, a change to a store that is still in use would write the removed record again.
  opened.delete(id);
  void records.at(id).remove();
}

const readDrafts = (stored: object): AnswerDrafts =>
  Object.fromEntries(Object.entries(stored).map(([id, draft]) => [id, readDraft(draft)]));

function readDraft(value: unknown): AnswerDraft {
  const { selected, text, files } = asRecord(value);
  return { selected: asTexts(selected), text: asText(text) ?? '', files: readMessageAttachments(files) };
}
