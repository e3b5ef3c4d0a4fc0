import {
  findQuestionnaireOrigin,
  type QuestionnaireOrigin,
  recoverQuestionnaire,
  resolveQuestionnaireFrame,
} from '@/chat/activity/data/openQuestionnaire';
import { shouldIgnoreQuestionnaire } from '@/chat/activity/stores/questionnaireMemory';
import { patch, type Stop, watch } from '@/services/watchStores';
import { addOrReplace } from '@/turns/data/addOrReplace';
import type { HarnessApproval, Questionnaire } from '@/turns/data/turnTypes';
import type { ChatSession } from '../chatSession';
import { messageList, visitOf } from '../conversation/conversation';
import { isRunning } from './turn';

/** What is shown with the last reply: its run's status, and the requests that wait for the user. */
export type Interaction = {
  status: string | null;
  /** All statuses of this turn, each once. */
  statuses: string[];
  /**
   * The open requests. Only the first of each is shown. If a run ends without the answers, its questionnaire is
   * "parked": it stays open, and the answers start a new turn.
   */
  approvals: HarnessApproval[];
  questionnaires: Questionnaire[];
  /** The exchange in which the questions were asked. */
  origin: QuestionnaireOrigin;
};

export const NO_INTERACTION: Interaction = {
  status: null,
  statuses: [],
  approvals: [],
  questionnaires: [],
  origin: {},
};

export const firstApproval = ({ approvals }: Interaction) => approvals[0] ?? null;
export const firstQuestionnaire = ({ questionnaires }: Interaction) => questionnaires[0] ?? null;
export const openQuestionnaireOf = (chat: ChatSession) => firstQuestionnaire(chat.interaction.snapshot());

export const resetInteraction = (chat: ChatSession) => chat.interaction.set(NO_INTERACTION);

export function showStatus(chat: ChatSession, status: string | null) {
  const { statuses } = chat.interaction.snapshot();
  patch(chat.interaction, {
    status,
    statuses: !status || statuses.includes(status) ? statuses : [...statuses, status],
  });
}

/** Keeps parked questionnaires. */
export const closeRequests = (chat: ChatSession) =>
  chat.interaction.set((now) => ({
    ...now,
    status: null,
    approvals: [],
    questionnaires: now.questionnaires.filter(({ parked }) => parked),
  }));

export const openApproval = (chat: ChatSession, approval: HarnessApproval) =>
  chat.interaction.set((now) => ({ ...now, approvals: addOrReplace(now.approvals, approval, 'callId') }));

export const closeApproval = (chat: ChatSession, callId: string) =>
  chat.interaction.set((now) => ({
    ...now,
    approvals: now.approvals.filter((approval) => approval.callId !== callId),
  }));

export function openQuestionnaire(chat: ChatSession, questionnaire: Questionnaire) {
  if (shouldIgnoreQuestionnaire(questionnaire)) return;
  // Drop parked questionnaires, and one without an id, which was shown early.
  const waiting = chat.interaction
    .snapshot()
    .questionnaires.filter(({ requestId, parked }) => requestId && !parked);
  patch(chat.interaction, {
    questionnaires: addOrReplace(waiting, questionnaire, 'requestId'),
    origin: findQuestionnaireOrigin(chat.messages.getMessages()),
  });
}

export const closeQuestionnaire = (chat: ChatSession, requestId: string) =>
  chat.interaction.set((now) => ({
    ...now,
    questionnaires: now.questionnaires.filter((one) => one.requestId !== requestId),
  }));

/** Records how a questionnaire has ended, and closes it unless it is parked. */
export function resolveQuestionnaire(chat: ChatSession, requestId: string, outcome: string) {
  visitOf(chat).outcomes.set(requestId, outcome);
  chat.interaction.set((now) => ({
    ...now,
    questionnaires: now.questionnaires.flatMap(
      (open) => resolveQuestionnaireFrame(open, requestId, outcome) ?? [],
    ),
  }));
}

/** Between turns, looks for open questions in the messages. */
export const startQuestionnaireRecovery = (chat: ChatSession): Stop =>
  watch([messageList(chat), chat.turn], () => {
    if (isRunning(chat)) return;
    const messages = chat.messages.getMessages();
    const open = openQuestionnaireOf(chat);
    const questionnaire = recoverQuestionnaire(messages, open, chat.interaction.snapshot().origin);
    if (questionnaire !== open)
      patch(chat.interaction, {
        questionnaires: questionnaire ? [questionnaire] : [],
        origin: findQuestionnaireOrigin(messages),
      });
  });
