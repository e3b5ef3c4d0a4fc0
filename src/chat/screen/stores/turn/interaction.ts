import {
  findQuestionnaireOrigin,
  type QuestionnaireOrigin,
  recoverQuestionnaire,
  resolveQuestionnaireFrame,
} from '@/chat/activity/data/openQuestionnaire';
import { shouldIgnoreQuestionnaire } from '@/chat/activity/stores/questionnaireMemory';
import { patch, type Stop, watch } from '@/services/watchStores';
import type { HarnessApproval, Questionnaire } from '@/turns/data/turnTypes';
import type { ChatSession } from '../chatSession';
import { messageList, visitOf } from '../conversation/conversation';
import { isRunning } from './turn';

/** What stands with the last reply: what its run says of itself, and what it waits for. */
export type Interaction = {
  status: string | null;
  /** Every status of this turn, each once. The phases of drafting a plan are among them. */
  statuses: string[];
  approval: HarnessApproval | null;
  questionnaire: Questionnaire | null;
  origin: QuestionnaireOrigin;
};

export const NO_INTERACTION: Interaction = {
  status: null,
  statuses: [],
  approval: null,
  questionnaire: null,
  origin: {},
};

export const resetInteraction = (chat: ChatSession) => chat.interaction.set(NO_INTERACTION);

export function showStatus(chat: ChatSession, status: string | null) {
  const { statuses } = chat.interaction.snapshot();
  patch(chat.interaction, {
    status,
    statuses: !status || statuses.includes(status) ? statuses : [...statuses, status],
  });
}

/** The run has gone on, or ended. Only a parked questionnaire outlasts that. */
export function stopWaiting(chat: ChatSession) {
  const { questionnaire } = chat.interaction.snapshot();
  patch(chat.interaction, {
    status: null,
    approval: null,
    questionnaire: questionnaire?.parked ? questionnaire : null,
  });
}

export const openApproval = (chat: ChatSession, approval: HarnessApproval) =>
  patch(chat.interaction, { approval });

export function closeApproval(chat: ChatSession, callId: string) {
  if (chat.interaction.snapshot().approval?.callId === callId) patch(chat.interaction, { approval: null });
}

export function openQuestionnaire(chat: ChatSession, questionnaire: Questionnaire) {
  if (shouldIgnoreQuestionnaire(questionnaire)) return;
  patch(chat.interaction, { questionnaire, origin: findQuestionnaireOrigin(chat.messages.getMessages()) });
}

export function closeQuestionnaire(chat: ChatSession, requestId: string) {
  if (chat.interaction.snapshot().questionnaire?.requestId !== requestId) return;
  patch(chat.interaction, { questionnaire: null });
}

export function resolveQuestionnaire(chat: ChatSession, requestId: string, outcome: string) {
  visitOf(chat).outcomes.set(requestId, outcome);
  const open = chat.interaction.snapshot().questionnaire;
  patch(chat.interaction, { questionnaire: resolveQuestionnaireFrame(open, requestId, outcome) });
}

/** Between turns, the conversation itself tells which questions are still open. */
export const startQuestionnaireRecovery = (chat: ChatSession): Stop =>
  watch([messageList(chat), chat.turn], () => {
    if (isRunning(chat)) return;
    const messages = chat.messages.getMessages();
    const { questionnaire: open, origin } = chat.interaction.snapshot();
    const questionnaire = recoverQuestionnaire(messages, open, origin);
    if (questionnaire !== open)
      patch(chat.interaction, { questionnaire, origin: findQuestionnaireOrigin(messages) });
  });
