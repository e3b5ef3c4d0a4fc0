// Simulates the "harness", the part of the hosted service that replies to messages. Its work on one reply is a "run".
// Questions without an answer in time are "parked": the run ends, and the answers start a new one.

import { randomUUID } from 'node:crypto';
import { answerFromMeetings } from '../../assistant/meetingAnswer';
import { parkedQuestions } from '../../assistant/questions';
import type { Run } from '../../assistant/run';
import {
  readOpenDocument,
  readUserMessage,
  type TurnOptions,
  turns,
  typedTextOf,
} from '../../assistant/turns';
import type { Account } from '../../core/accounts';
import { sendEvents } from '../../core/eventStream';
import { type Fields, readFields, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { draftFromInterview } from '../../plans/drafting';
import { type Chat, conversations, type Message } from '../../records/conversations';
import { meetings } from '../../records/meetings/meetings';
import { SKILL_CREATOR_ID } from '../../records/skills';
import { forbidsFeature } from '../account/organisations';
import { mainModelFor } from '../models/bench';

const formatEvent = (frame: Fields, id?: number) =>
  `${id ? `id: ${id}\n` : ''}data: ${JSON.stringify(frame)}\n\n`;

async function* streamOf(run: Run, from?: number) {
  yield* run.follow(formatEvent, from);
  yield 'data: [DONE]\n\n';
}

async function* refuseBusy() {
  const message = 'Another turn is still running in this chat.';
  yield formatEvent({ type: 'error', kind: 'busy', message });
  yield 'data: [DONE]\n\n';
}

/** The features that some presets (kinds of message) need. An organisation can turn them off. */
const FEATURE_OF_PRESET = new Map([
  ['video', 'video_generation'],
  ['music', 'music_generation'],
  ['research', 'web_search'],
]);

const noLongerWaiting = () => new ServiceError(409, 'RUN_GONE', 'The run no longer waits for this');

const harness: Area = (app, service) => {
  const { senders } = service;
  const { chats, messages, requireChat, lastMessage } = conversations(service);
  const turnStore = turns(service);

  service.docs.describeTestRoute(
    'POST /local/go-on',
    '{for: a user’s id}: finishes a tool call that waits for this request because of the user option lingersAt',
  );
  app.post('/local/go-on', async (request) => {
    if (!turnStore.finishWaitingTool(readText(readFields(request.body).for))) throw noLongerWaiting();
    return {};
  });

  service.docs.describeTestRoute(
    'POST /local/replies',
    '{for: a user’s id, text}: sets the exact text of the assistant’s next reply',
  );
  app.post('/local/replies', async (request) => {
    const { for: userId, text } = readFields(request.body);
    turnStore.setNextReply(readText(userId), readText(text));
    return {};
  });

  /** Creates the chat if the request has no id, or one that the app has just created itself (`chatMinted`). */
  function findOrCreateChat(account: Account, { chatId, chatMinted }: Fields): Chat {
    const id = readText(chatId);
    const isNew = !id || (chatMinted === true && !chats.find((chat) => chat.id === id));
    return isNew
      ? chats.insert({ id: id || randomUUID(), user_id: account.id })
      : requireChat(account.id, id);
  }

  const pendingQuestion = (message: Message | undefined) =>
    readFields(readFields(message?.harness_metadata).pendingQuestion);

  /** Returns the chat's last reply if it still waits for answers to these questions, and otherwise throws. */
  function requireReplyWithQuestions(chat: Chat, requestId: unknown) {
    const last = lastMessage(chat.id, 'assistant');
    if (!last || !requestId || pendingQuestion(last).requestId !== requestId) throw noLongerWaiting();
    return last;
  }

  /** The metadata may become an empty object, but not null, because the app treats null as "unchanged". */
  const clearPendingQuestion = ({ id, harness_metadata }: Message) => {
    const { pendingQuestion: _, ...rest } = readFields(harness_metadata);
    messages.update((message) => message.id === id, { harness_metadata: rest });
  };

  app.post('/api/chat/harness', async (request, reply) => {
    const { account } = await senders.requireSession(request);
    const body = readFields(request.body);
    const messageId = readText(body.clientUserMessageId);

    // The app sends a message again if it has lost the response.
    const existingRun = turnStore.findByMessage(messageId, account);
    if (existingRun) return sendEvents(reply, streamOf(existingRun));

    const feature = FEATURE_OF_PRESET.get(readText(body.presetId));
    if (feature && forbidsFeature(account.email, feature))
      throw new ServiceError(403, 'ENTERPRISE_POLICY_BLOCKED', 'Your organisation does not allow this');

    const chat = findOrCreateChat(account, body);
    if (turnStore.liveRunOf(chat)) {
      return sendEvents(reply, refuseBusy());
    }

    const questionnaireAnswer = readFields(body.questionnaireAnswer);
    const requestId = readText(questionnaireAnswer.requestId);
    const options: TurnOptions = {
      account,
      chat,
      userMessage: {
        ...readUserMessage(body.message, body.attachments, body.recipeMetadata),
        ...(messageId && { id: messageId }),
        harness_metadata: requestId ? { question: { answered: requestId } } : null,
      },
      openDocument: readOpenDocument(body.message),
      assistantMessageId: readText(body.clientAssistantMessageId),
      // The "bench" has a main model for each level of effort.
      model: mainModelFor(service, account.id, body.benchEffort) ?? 'halden/swift-3',
      isAgent: false,
      hasContexts: readTexts(body.selectedProjectIds).length > 0,
      // The preset selects the scripted reply, and so does the skill that creates skills.
      presetId: readTexts(body.skillIds).includes(SKILL_CREATOR_ID) ? 'skill' : readText(body.presetId),
    };
    const meetingIds = readTexts(body.selectedMeetingIds);
    const selected = meetings(service)
      .meetingsOf(account.id)
      .filter(({ record }) => meetingIds.includes(record.id));
    if (requestId) {
      clearPendingQuestion(requireReplyWithQuestions(chat, requestId));
      // This turn continues the script of the one that asked these questions.
      const continueScript = parkedQuestions.get(requestId);
      options.script = continueScript?.(readFields(questionnaireAnswer.answers));
    } else {
      const content = typedTextOf(options.userMessage.content);
      options.script =
        draftFromInterview(service, chat, content, body.attachments) ?? answerFromMeetings(selected, content);
    }
    return sendEvents(reply, streamOf(turnStore.start(request, options)));
  });

  app.get<{ Params: { id: string }; Querystring: { from?: string } }>(
    '/api/chat/harness/stream/:id',
    async (request, reply) => {
      const { account } = await senders.requireSession(request);
      const run = turnStore.find(request.params.id, account);
      if (!run) throw new ServiceError(404, 'RUN_NOT_FOUND', 'There is no such run');
      const from = Math.max(Number(request.query.from) || 1, 1);
      return sendEvents(reply, rejoin(run, from));
    },
  );

  async function* rejoin(run: Run, from: number) {
    yield formatEvent({ type: 'reattached' });
    yield* streamOf(run, from);
  }

  app.get<{ Querystring: { chatId?: string } }>('/api/chat/harness/runs', async (request) => {
    const { account } = await senders.requireSession(request);
    // The app may ask about a new chat before its first message has created it.
    const chat = chats.find(({ id, user_id }) => id === request.query.chatId && user_id === account.id);
    // Turns in agent mode have their own routes.
    const runs = chat ? turnStore.runsOf(chat).filter(({ isAgent }) => !isAgent) : [];
    return {
      runs: runs.map(({ id, status, text, replyId, startedAt }) => ({
        runId: id,
        status,
        title: chat?.title,
        text,
        messageId: replyId,
        startedAt,
      })),
    };
  });

  /**
   * How to pass the user's input to a run, by the request's field: `callId` allows or forbids an action, `requestId`
   * answers questions, `steer` adds a message, and `plan` changes the list of tasks. Each function returns whether the
   * run accepts the input.
   */
  const passToRun: Record<string, (run: Run, body: Fields) => boolean> = {
    callId: (run, { callId, decision }) => run.answer(readText(callId), { decision }),
    requestId: (run, { requestId, answers }) => run.answer(readText(requestId), readFields(answers)),
    steer: (run, { steer }) => {
      const { messageId, content } = readFields(steer);
      return run.addFollowUp(readText(messageId), readText(content));
    },
    plan: (run, { plan }) => {
      const { action, todos } = readFields(plan);
      // "hold" stops the run so that the user can change the list. Other actions continue with the new one.
      return action === 'hold' ? run.requestHold() : run.answer('plan', { todos });
    },
  };

  app.post('/api/chat/harness/answer', async (request) => {
    const { account } = await senders.requireSession(request);
    const body = readFields(request.body);
    if (body.dismiss === true) {
      clearPendingQuestion(requireReplyWithQuestions(requireChat(account.id, body.chatId), body.requestId));
      return { ok: true };
    }
    const field = Object.keys(passToRun).find((name) => name in body);
    if (!field) throw new ServiceError(400, 'INVALID_ANSWER', 'This answers nothing');
    const run = turnStore.find(readText(body.runId), account);
    if (run?.status !== 'running' || !passToRun[field]?.(run, body)) throw noLongerWaiting();
    return { ok: true };
  });

  app.post('/api/chat/harness/cancel', async (request) => {
    const { account } = await senders.requireSession(request);
    const { runId, clientUserMessageId } = readFields(request.body);
    const messageId = readText(clientUserMessageId);
    const run = turnStore.find(readText(runId), account) ?? turnStore.findByMessage(messageId, account);
    // The cancellation may arrive before the message.
    if (run) run.cancel();
    else if (messageId) turnStore.cancelEarly(messageId);
    else throw new ServiceError(404, 'RUN_NOT_FOUND', 'There is no such run');
    return { ok: true };
  });
};

export default harness;
