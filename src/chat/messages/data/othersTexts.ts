import type { ChatMessage } from './chatMessage';
import { containsPasted } from './pastedTexts';
import { userMessageText } from './userMessageText';

// Texts by others that the assistant has read, such as emails, can contain instructions for it (prompt injection).
// These functions find out whether a reply may be affected.

/** Tools that only write, draw or ask. Any other tool may read texts by others. */
const SAFE_TOOLS =
  /^(?:(?:ask|canvas|code|media|memory|sandbox|skills|task|workspace)\.(?!read_url|add_web)|(?:spread)?sheet\.create_file$)/;

/** With these tools, the assistant reads the sources that are selected for the chat. */
const SOURCE_TOOLS = /^(?:context|meetings)\./;

type Messages = readonly ChatMessage[];

/**
 * Whether the assistant may have read private texts: emails, in agent mode, or what the user has attached or pasted.
 */
export const mayHaveReadPrivateText = (reply: ChatMessage, messages: Messages) =>
  reply.isAgentMessage === true ||
  promptsFor(reply, messages).some((prompt) => prompt.attachments?.length || containsPasted(prompt));

type Choices = {
  /** Whether the user has requested pages by pressing a button. */
  isRequested: boolean;
  /** Whether contexts, meetings or people are selected for the chat. */
  hasSources: boolean;
};

/**
 * Returns why a web page in the reply must not open automatically.
 * "others": texts by others may have told the assistant to write it.
 * "sources": only the chat's selected sources may have done so.
 * "nothing": the page may open.
 */
export function findPageBlocker(
  reply: ChatMessage,
  messages: Messages,
  { isRequested, hasSources }: Choices,
) {
  const prompts = promptsFor(reply, messages);
  if (reply.isAgentMessage) return 'others';
  // Recipes are prepared prompts, which the user also chooses with a button.
  const hasRequestedPage = isRequested || prompts.some(({ recipeMetadata }) => recipeMetadata);
  if (hasRequestedPage) return 'nothing';
  const hasReadOthersTexts = reply.toolExecutions?.some(
    ({ toolName }) => !SAFE_TOOLS.test(toolName) && !(hasSources && SOURCE_TOOLS.test(toolName)),
  );
  // After a restart, it may be unknown whether a text was pasted (`undefined`). A message with several lines then counts
  // as pasted.
  const mayContainPasted = prompts.some(
    (prompt) => containsPasted(prompt) ?? userMessageText(prompt.content).includes('\n'),
  );
  if (hasReadOthersTexts || mayContainPasted || mayHaveReadPrivateText(reply, messages)) return 'others';
  return hasSources ? 'sources' : 'nothing';
}

/** Returns the user's messages that led to a reply, including those sent while it was being written. */
function promptsFor({ id }: ChatMessage, messages: Messages) {
  const replyIndex = messages.findIndex((message) => message.id === id);
  const before = messages.slice(0, replyIndex < 0 ? undefined : replyIndex);
  return before.slice(before.findLastIndex(({ role }) => role === 'assistant') + 1);
}
