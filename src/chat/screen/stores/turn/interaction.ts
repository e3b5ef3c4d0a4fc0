import {
  findQuestionnaireOrigin,
  type QuestionnaireOrigin,
  recoverQuestionnaire,
  resolveQuestionnaireFrame,
} from '@/chat/activity/data/openQuestionnaire';
import { shouldIgnoreQuestionnaire } from '@/chat/activity/stores/questionnaireMemory';
import { patch, type Stop, watch } from '@/services/watchStores';
import { withAsked } from '@/turns/data/asked';
import type { HarnessApproval, Questionnaire } from '@/turns/data/turnTypes';
import type { ChatSession } from '../chatSession';
import { messageList, visitOf } from '../conversation/conversation';
import { isRunning } from './turn';

/** What stands with the last reply: what its run says of itself, and what it waits for. */
export type Interaction = {
  status: string | null;
  /** Every status of this turn, each once. The phases of drafting a plan are among them. */
  statuses: string[];
  /** The first of each has its card. */
  approvals: HarnessApproval[];
  questionnaires: Questionnaire[];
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

/** The run has ended. Only a parked questionnaire outlasts that. */
export const stopWaiting = (chat: ChatSession) =>
  chat.interaction.set((now) => ({
    ...now,
    status: null,
    approvals: [],
    questionnaires: now.questionnaires.filter(({ parked }) => parked),
  }));

export const openApproval = (chat: ChatSession, approval: HarnessApproval) =>
  chat.interaction.set((now) => ({ ...now, approvals: withAsked(now.approvals, approval, 'callId') }));

export const closeApproval = (chat: ChatSession, callId: string) =>
  chat.interaction.set((now) => ({
    ...now,
    approvals: now.approvals.filter((approval) => approval.callId !== callId),
  }));

export function openQuestionnaire(chat: ChatSession, questionnaire: Questionnaire) {
  if (shouldIgnoreQuestionnaire(questionnaire)) return;
  // What was only announced, or left behind by the run, gives way.
  const waiting = chat.interaction
    .snapshot()
    .questionnaires.filter(({ requestId, parked }) => requestId && !parked);
  patch(chat.interaction, {
    questionnaires: withAsked(waiting, questionnaire, 'requestId'),
    origin: findQuestionnaireOrigin(chat.messages.getMessages()),
  });
}

export const closeQuestionnaire = (chat: ChatSession, requestId: string) =>
  chat.interaction.set((now) => ({
    ...now,
    questionnaires: now.questionnaires.filter((one) => one.requestId !== requestId),
  }));

export function resolveQuestionnaire(chat: ChatSession, requestId: string, outcome: string) {
  visitOf(chat).outcomes.set(requestId, outcome);
  chat.interaction.set((now) => ({
    ...now,
    questionnaires: now.questionnaires.flatMap(
      (open) => resolveQuestionnaireFrame(open, requestId, outcome) ?? [],
    ),
  }));
}

/** Between turns, the conversation itself tells which questions are still open. */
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
