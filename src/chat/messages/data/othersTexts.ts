import type { ChatMessage } from './chatMessage';
import { containsPasted, isForAgent } from './pastedTexts';
import { userMessageText } from './userMessageText';

// Texts by others that the assistant has read, such as emails, can contain instructions for it (prompt injection).
// These functions find out whether a reply may be affected. The assistant gets the whole chat with each message, so later
// replies may be affected, too.

/** Tools that aren't expected to read texts by others. Any other tool may. */
const SAFE_TOOLS =
  /^(?:(?:ask|canvas|code|media|memory|sandbox|skills|task|workspace)\.(?!read_url|add_web)|(?:spread)?sheet\.create_file$)/;

/** With these tools, the assistant reads the sources that are selected for the chat. */
const SOURCE_TOOLS = /^(?:context|meetings)\./;

type Messages = readonly ChatMessage[];

/**
 * Whether the assistant may have read private texts: emails, in agent mode, or what the user has attached or pasted.
 */
export const mayHaveReadPrivateText = (reply: ChatMessage, messages: Messages) =>
  findPrivateTexts(reply, messages).length > 0;

/** Returns the ids of the messages whose private texts may affect this reply. */
export function findPrivateTexts(reply: ChatMessage, messages: Messages) {
  const prompts = promptsFor(reply, messages);
  return [...messagesBefore(reply, messages), reply]
    .filter(
      (message) =>
        affectsLaterReplies(message) ||
        (prompts.includes(message) && (message.attachments?.length || containsPasted(message))),
    )
    .map(({ id }) => id);
}

/** The formats of cameras. Screenshots, which may show an email, are mostly PNGs. */
const PHOTO = /^image\/(?:jpe?g|hei[cf])$/i;
const SITE = /[^\s.]\.\p{L}{2}/u;

/**
 * Whether a message contains texts by others that may also tell the assistant what to write in all later replies. Photos
 * don't count. Nor do pasted texts that name no site, as the assistant couldn't send private words anywhere.
 */
function affectsLaterReplies(message: ChatMessage): boolean {
  const { role, content, attachments, isAgentMessage, authRequests } = message;
  if (role !== 'user') {
    const hasAgentStep = content.includes('[PLAN:') && /"mode"\s*:\s*"agent"/.test(content);
    return isAgentMessage === true || Boolean(authRequests?.length) || hasAgentStep;
  }
  if (isForAgent(message) || attachments?.some(({ mimeType }) => !PHOTO.test(mimeType))) return true;
  const isPasted = containsPasted(message);
  if (isPasted === undefined) return isProbablyEmail(content);
  return isPasted && SITE.test(userMessageText(content));
}

/** For a message of which the device doesn't know whether it was pasted, as on another device. */
function isProbablyEmail(content: string) {
  const hasLinkAndLines = (text: string) => text.includes('://') && text.includes('\n');
  return hasLinkAndLines(content) && hasLinkAndLines(userMessageText(content));
}

type Choices = {
  /** Whether the user has selected code mode or a preset. */
  isRequested: boolean;
  /** Whether contexts, meetings or people are selected for the chat. */
  hasSources: boolean;
};

/**
 * Returns why a web page in the reply must not open automatically.
 * "others": texts by others that the assistant has found itself may have told it to write the page.
 * "sources": only the chat's selected sources, or texts in its messages, may have done so.
 * "nothing": the page may open.
 */
export function findPageBlocker(
  reply: ChatMessage,
  messages: Messages,
  { isRequested, hasSources }: Choices,
) {
  const prompts = promptsFor(reply, messages);
  if (reply.isAgentMessage) return 'others';
  // Recipes are prepared prompts, which the user has selected too.
  const hasRequestedPage = isRequested || prompts.some(({ recipeMetadata }) => recipeMetadata);
  if (hasRequestedPage) return 'nothing';
  const hasReadOthersTexts = reply.toolExecutions?.some(
    ({ toolName }) => !SAFE_TOOLS.test(toolName) && !(hasSources && SOURCE_TOOLS.test(toolName)),
  );
  if (hasReadOthersTexts) return 'others';
  // After a restart, it may be unknown whether a text was pasted (`undefined`). A message with several lines then counts
  // as pasted.
  const mayContainPasted = prompts.some(
    (prompt) => containsPasted(prompt) ?? userMessageText(prompt.content).includes('\n'),
  );
  return hasSources || mayContainPasted || mayHaveReadPrivateText(reply, messages) ? 'sources' : 'nothing';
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
