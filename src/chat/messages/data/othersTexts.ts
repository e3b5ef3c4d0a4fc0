import type { ChatMessage } from './chatMessage';
import { holdsPasted } from './pastedTexts';
import { userMessageText } from './userMessageText';

/** By these the assistant writes, draws and asks. By any other it may read what somebody else has written. */
const OWN_TOOLS =
  /^(?:(?:ask|canvas|code|media|memory|sandbox|skills|task|workspace)\.(?!read_url|add_web)|(?:spread)?sheet\.create_file$)/;

/** By these it reads what the chat draws on. */
const SOURCE_TOOLS = /^(?:context|meetings)\./;

type Messages = readonly ChatMessage[];

/** Whether the assistant knew the user's mail, which an agent reads, or what they have sent along. */
export const knewLetters = (reply: ChatMessage, messages: Messages) =>
  reply.isAgentMessage === true ||
  askedFor(reply, messages).some((asked) => asked.attachments?.length || holdsPasted(asked));

type Choices = {
  /** A press has asked for pages. */
  isChosen: boolean;
  /** The chat draws on contexts, meetings or people. */
  hasSources: boolean;
};

/**
 * A page opens by itself, unless the assistant knew a text that somebody else may have written, and that may have told it
 * what to answer: only from what the chat draws on ("sources"), or any other. An agent may have known one, whoever
 * started it.
 */
export function whatHoldsPages(reply: ChatMessage, messages: Messages, { isChosen, hasSources }: Choices) {
  const asked = askedFor(reply, messages);
  if (reply.isAgentMessage) return 'others';
  if (isChosen || asked.some(({ recipeMetadata }) => recipeMetadata)) return 'nothing';
  const hasRead = reply.toolExecutions?.some(
    ({ toolName }) => !OWN_TOOLS.test(toolName) && !(hasSources && SOURCE_TOOLS.test(toolName)),
  );
  // Where nobody remembers it, several lines may have been pasted.
  const mayHoldPasted = asked.some((one) => holdsPasted(one) ?? userMessageText(one.content).includes('\n'));
  if (hasRead || mayHoldPasted || knewLetters(reply, messages)) return 'others';
  return hasSources ? 'sources' : 'nothing';
}

/** What the user sent for a reply: also what they added while it was being written. */
function askedFor({ id }: ChatMessage, messages: Messages) {
  const place = messages.findIndex((message) => message.id === id);
  const before = messages.slice(0, place < 0 ? undefined : place);
  return before.slice(before.findLastIndex(({ role }) => role === 'assistant') + 1);
}
