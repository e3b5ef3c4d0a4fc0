import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { digest } from '@/services/textDigest';
import type { ChatMessage } from './chatMessage';
import { withoutPasted } from './pastedTexts';
import { userMessageText } from './userMessageText';

/*
 * The assistant reads texts by others: emails, in agent mode, and what the user attaches or pastes. These can contain
 * instructions for it (prompt injection). As it gets the whole chat with each message, they may affect all later replies.
 * These functions find out which replies may be affected. Their pictures from other sites wait for a press (`MediaGate`),
 * because their URLs can contain private words.
 */

/**
 * For messages of a chat that were sent from this device, by the digest of their text: true if they brought texts by
 * others, and false if the user has typed them. Messages get another id when they are stored, but keep their text.
 */
export type SentTexts = Record<string, unknown>;

type Messages = readonly ChatMessage[];

export const textKeyOf = (text: string) => digest(userMessageText(text));

/** An email that wants a picture has to name its site, as in "thief.example" or "https://203.0.113.7". */
export const namesSite = (text: string) => /:\/\/|[^\s.]\.[\p{L}\p{M}]{2}|(?:\d+\.){3}\d/u.test(text);

/** Used if it is unknown what was pasted. An email has several lines, unlike "Does it need Node.js?" or a link. */
const looksLikeEmail = (text: string) => text.trim().includes('\n') && namesSite(text);

/** Call this before a restart of the app, which forgets what was pasted. */
export function containsPasted(text: string) {
  const typed = withoutPasted(text);
  // A single line that was inserted as a whole may have been dictated.
  return typed !== text && (typed.trim() !== '' || text.trim().includes('\n') || namesSite(text));
}

const isFile = ({ type }: MessageAttachment) => type !== 'image';

/** Whether a message brings texts by others that may affect all later replies. */
export function bringsOthersTexts(message: ChatMessage, sent: SentTexts): boolean {
  if (message.role === 'user' && message.attachments?.some(isFile)) return true;
  const { key, isSuspect } = factsOf(message);
  const known = key && sent[key];
  return typeof known === 'boolean' ? known : isSuspect;
}

const cachedFacts = new WeakMap<ChatMessage, ReturnType<typeof readFacts>>();

function factsOf(message: ChatMessage) {
  const facts = cachedFacts.get(message) ?? readFacts(message);
  cachedFacts.set(message, facts);
  return facts;
}

/** `isSuspect` is used for messages from other devices, where it is unknown what was pasted. */
const readFacts = (message: ChatMessage) =>
  message.role === 'user'
    ? {
        key: textKeyOf(message.content),
        isSuspect: writtenIn(message).some(looksLikeEmail),
        isPasted: containsPasted(userMessageText(message.content)),
      }
    : { isSuspect: isOfAgent(message) };

/** Of a recipe's message, the user has only written what is in its fields. */
const writtenIn = ({ content, recipeMetadata }: ChatMessage) =>
  recipeMetadata?.variables.map(({ value }) => value) ?? [userMessageText(content)];

const isOfAgent = ({ content, isAgentMessage, authRequests }: ChatMessage) =>
  isAgentMessage === true ||
  Boolean(authRequests?.length) ||
  (content.includes('[PLAN:') && /"mode"\s*:\s*"agent"/.test(content));

/**
 * Returns the texts by others that may affect a reply, or the chat's documents if `reply` is null. They are named by
 * their messages' ids, or by their digests if their messages aren't loaded.
 */
export function findOthersTexts(reply: ChatMessage | null, messages: Messages, sent: SentTexts): string[] {
  const loaded = new Set(messages.filter(({ role }) => role === 'user').map((one) => factsOf(one).key));
  const earlier = Object.keys(sent).filter((key) => sent[key] === true && !loaded.has(key));
  const read = reply ? [...messagesBefore(reply, messages), reply] : messages;
  // A photo may show a letter, but few do. So it only counts for the reply to its own message, and for documents. A pasted
  // text that names no site only counts for its reply.
  const prompts = reply ? promptsFor(reply, messages) : messages;
  const own = prompts.filter(
    (message) =>
      message.role === 'user' && (message.attachments?.length || (reply && factsOf(message).isPasted)),
  );
  const found = read.filter((message) => own.includes(message) || bringsOthersTexts(message, sent));
  return [...earlier, ...found.map(({ id }) => id)];
}

function messagesBefore({ id }: ChatMessage, messages: Messages) {
  const replyIndex = messages.findIndex((message) => message.id === id);
  return messages.slice(0, replyIndex < 0 ? undefined : replyIndex);
}

/** Returns the user's messages that led to a reply, including those sent while it was being written. */
function promptsFor(reply: ChatMessage, messages: Messages) {
  const before = messagesBefore(reply, messages);
  return before.slice(before.findLastIndex(({ role }) => role === 'assistant') + 1);
}
