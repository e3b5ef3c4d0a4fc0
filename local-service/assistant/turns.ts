// Starts the turns of the simulated assistant, and stores its replies. A turn is a message of the user and the reply to
// it. Its run performs a script of steps, such as calling a tool.

import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyRequest } from 'fastify';
import type { Account } from '../core/accounts';
import { readFields, readList, readNumber, readText, readTexts } from '../core/read';
import { ServiceError } from '../core/ServiceError';
import { oncePerService } from '../core/service';
import { appConnections } from '../records/appConnections';
import { type Chat, conversations, type Message } from '../records/conversations';
import { files, originOf, protectedLink, type StoredFile } from '../records/files';
import { gallery } from '../records/gallery';
import { libraryProjects } from '../records/libraryProjects';
import { projects } from '../records/projects';
import { skills } from '../records/skills';
import { createRun, type Ending, type FileLink, type OpenDocument, type Run } from './run';
import { pickScene } from './scenes';
import {
  EarlyEnding,
  FINISH_TOOL,
  pause,
  perform,
  reportModel,
  type Script,
  sayExactly,
  tool,
} from './script';

export type TurnOptions = {
  account: Account;
  chat: Chat;
  userMessage: Partial<Message> & { content: string };
  openDocument?: OpenDocument | null;
  assistantMessageId?: string;
  model: string;
  isAgent: boolean;
  /** If contexts are selected, the assistant searches them first. */
  hasContexts?: boolean;
  presetId?: string;
  /** Replaces the scene that the message would start. */
  script?: Script;
};

export const readUserMessage = (content: unknown, attachments: unknown, recipe: unknown) => ({
  content: readText(content),
  attachments: attachments ?? null,
  recipe_metadata: recipe ? readFields(recipe) : null,
});

/** Removes the app's description of the open document. */
export const typedTextOf = (content: string) => content.split('[CANVAS_CONTEXT')[0]?.trim() ?? '';

// The app describes the open document as `[CANVAS_CONTEXT type="markdown" … title="Packing list"]`. The text follows in
// a code block, after a line such as "Current artifact body:".
const CANVAS_CONTEXT = /\[CANVAS_CONTEXT type="(\w+)".*? title="(.*?)"\]/;
const DOCUMENT_TEXT =
  /^(?:Current artifact body|Artifact (?:head|tail) excerpt):\n(`{3,})\S*\n([\s\S]*?)\n\1(?=\n)/gm;

/** Of a long document, the app sends only excerpts, which count as the whole. */
export function readOpenDocument(content: unknown): OpenDocument | null {
  const text = readText(content);
  const [, type, title = ''] = CANVAS_CONTEXT.exec(text) ?? [];
  const parts = [...text.matchAll(DOCUMENT_TEXT)].map(([, , part]) => part);
  return type && parts.length > 0 ? { type, title, code: parts.join('\n') } : null;
}

/** The storage bucket for each kind of link. Only for "branch-assets" does the app always replace expired links. */
const BUCKETS = { signed: 'chat-attachments', expired: 'branch-assets', protected: 'chat-attachments' };

export const turns = oncePerService((service) => {
  const { chats, messages, addMessage } = conversations(service);
  const runs = new Map<string, Run>();
  const runsByMessageId = new Map<string, Run>();
  /** Of messages that were cancelled before they arrived. */
  const cancelledMessageIds = new Set<string>();
  const paces = new Map<string, number>();
  /** By user id: the tools whose first call in each turn waits for a test. */
  const lingeringTools = new Map<string, string[]>();
  const nextReplies = new Map<string, string[]>();

  service.docs.describeTestUserOption(
    'pace: 0',
    'a factor for most simulated delays, such as the assistant’s pauses: 0 removes them',
  );
  service.onNewUser(({ id }, { pace }) => paces.set(id, readNumber(pace, 1)));

  service.docs.describeTestUserOption(
    'lingersAt: ["code.run"]',
    'in each turn, the first call of each of these tools waits for POST /local/go-on',
  );
  service.onNewUser(({ id }, { lingersAt }) => lingeringTools.set(id, readTexts(lingersAt)));

  const paceOf = (userId: string) => paces.get(userId) ?? 1;
  const runsOf = (chat: Chat) => [...runs.values()].filter(({ chatId }) => chatId === chat.id);

  /** Stores the reply, unless it is empty or its chat was deleted. */
  function storeReply(run: Run, chat: Chat, { status, frame }: Ending) {
    const hasMetadata = Object.keys(run.metadata).length > 0;
    // If the run failed before writing anything, its error message becomes the reply.
    const content = run.text.trim() || status !== 'failed' ? run.text : `Error: ${frame.message}`;
    if ((!content.trim() && !hasMetadata) || !chats.find(({ id }) => id === chat.id)) return;
    addMessage(chat, {
      id: run.replyId,
      role: 'assistant',
      content,
      model_used: run.model,
      harness_metadata: hasMetadata ? run.metadata : null,
    });
  }

  return {
    find: (runId: string, account: Account) => {
      const run = runs.get(runId);
      return run?.userId === account.id ? run : undefined;
    },
    findByMessage: (messageId: string, account: Account) => {
      const run = runsByMessageId.get(messageId);
      return run?.userId === account.id ? run : undefined;
    },
    runsOf,
    paceOf,
    liveRunOf: (chat: Chat) => runsOf(chat).find(({ status }) => status === 'running'),

    /** Returns false if no tool call is waiting. */
    finishWaitingTool: (userId: string) =>
      [...runs.values()].some((run) => run.userId === userId && run.answer(FINISH_TOOL, {})),

    /** Several replies are used in turn. */
    setNextReply: (userId: string, reply: string) =>
      nextReplies.set(userId, [...(nextReplies.get(userId) ?? []), reply]),

    cancelEarly: (messageId: string) => cancelledMessageIds.add(messageId),

    start(request: FastifyRequest, options: TurnOptions): Run {
      const { account, chat, userMessage, assistantMessageId, model, isAgent, presetId } = options;
      if (messages.find(({ id }) => id === assistantMessageId)) {
        throw new ServiceError(409, 'MESSAGE_EXISTS', 'There is a message with the id of the reply');
      }
      const storedMessage = addMessage(chat, userMessage);
      const origin = originOf(request);
      const linkTo = async (file: StoredFile, link: FileLink) =>
        link === 'protected'
          ? protectedLink(origin, file)
          : files(service).link(origin, file, 'read', link === 'expired' ? '1 minute ago' : undefined);
      const run = createRun({
        userId: account.id,
        chatId: chat.id,
        replyId: assistantMessageId || randomUUID(),
        message: typedTextOf(userMessage.content),
        openDocument: options.openDocument ?? null,
        attachments: readList(userMessage.attachments).map((one) => readText(readFields(one).name, 'a file')),
        model,
        isAgent,
        lingersAt: new Set(lingeringTools.get(account.id)),
        pace: paceOf(account.id),
        storeFile: (name, mimeType, bytes, link = 'signed') => {
          const file = files(service).add(account.id, name, mimeType, bytes, BUCKETS[link]);
          gallery(service).add(account.id, file, { chat_id: chat.id, prompt: storedMessage.content });
          return linkTo(file, link);
        },
        storeProject: (archive, parts) => {
          libraryProjects(service).add({
            user_id: account.id,
            title: archive.name,
            files: parts,
            last_chat_id: chat.id,
          });
          return projects(service).add(origin, chat, archive, parts);
        },
        storeSkillDraft: (draft) => skills(service).addDraft(account.id, chat.id, draft),
        connectLink: (slug) => appConnections(service).linkFor(request, account.id, slug),
        storeFollowUp: (id, content) => addMessage(chat, { id, content }),
      });
      runs.set(run.id, run);
      runsByMessageId.set(storedMessage.id, run);
      const isCancelledEarly = cancelledMessageIds.delete(storedMessage.id);
      if (isCancelledEarly) run.cancel();

      run.send({ type: 'run', runId: run.id, chatId: chat.id, assistantMessageId: run.replyId });
      const nextReply = nextReplies.get(account.id)?.shift();
      const { script } = pickScene(run.message, { isAgent, presetId });
      const scene = options.script ?? (typeof script === 'function' ? script(run) : script);
      const search = options.hasContexts ? [tool('context.search', { query: run.message })] : [];
      const steps = nextReply === undefined ? scene : [sayExactly(nextReply)];
      // The main model is the "driver".
      void perform(run, [reportModel(1, model, 'driver', 'Takes the turn'), pause(500), ...search, ...steps])
        .then((): Ending => ({ status: 'completed', frame: { type: 'done' } }), endingAfterError(run))
        .then(async (ending) => {
          // Must come first, because the app may read the chat right after the last event.
          storeReply(run, chat, ending);
          // A real model call or tool needs a moment to stop. Until then, the chat accepts no other message.
          if (run.isCancelled && !isCancelledEarly) await wait(1000, undefined, { ref: false });
          // Only "done" contains the reply.
          const reply = ending.frame.type === 'done' && { content: run.text, modelUsed: model };
          run.end({ ...ending, frame: { ...ending.frame, ...reply } });
        });
      return run;
    },
  };
});

const endingAfterError =
  (run: Run) =>
  (error: unknown): Ending => {
    if (error instanceof EarlyEnding) return error.ending;
    if (run.isCancelled) return { status: 'cancelled', frame: { type: 'done', reason: 'cancelled' } };
    console.error('[assistant]', error);
    return { status: 'failed', frame: { type: 'error', message: 'The assistant lost its script.' } };
  };
