import type { ChatMessage } from './chatMessage';
import { holdsPasted, isRemembered } from './pastedTexts';

/** By these the assistant writes, draws and asks. By any other it may read what somebody else has written. */
const OWN_TOOLS =
  /^(?:(?:ask|canvas|code|media|memory|sandbox|skills|task|workspace)\.(?!read_url|add_web)|(?:spread)?sheet\.create_file$)/;

type Messages = readonly ChatMessage[];

/**
 * Whether the assistant knew the user's mail, which an agent reads, or what they have sent along. Of a reply from before
 * the app's start, that something was pasted for it isn't known.
 */
export const knewLetters = (reply: ChatMessage, messages: Messages) =>
  reply.isAgentMessage === true ||
  askedFor(reply, messages).some(
    (asked) => Boolean(asked.attachments?.length) || (isRemembered(reply) && holdsPasted(asked)),
  );

type Choices = {
  /** A press has asked for pages. */
  isChosen: boolean;
  /** The chat draws on contexts or meetings. */
  hasSources: boolean;
};

/**
 * A page opens by itself, unless the assistant knew a text that somebody else may have written, and that may have told it
 * what to answer. An agent may have known one, whoever started it.
 */
export function mayOpenPages(reply: ChatMessage, messages: Messages, { isChosen, hasSources }: Choices) {
  const asked = askedFor(reply, messages);
  if (reply.isAgentMessage) return false;
  if (isChosen || asked.some(({ recipeMetadata }) => recipeMetadata)) return true;
  const hasRead = reply.toolExecutions?.some(({ toolName }) => !OWN_TOOLS.test(toolName));
  return !hasSources && !hasRead && !knewLetters(reply, messages) && !asked.some(holdsPasted);
}

/** What the user sent for a reply: also what they added while it was being written. */
function askedFor({ id }: ChatMessage, messages: Messages) {
  const place = messages.findIndex((message) => message.id === id);
  const before = messages.slice(0, place < 0 ? undefined : place);
  return before.slice(before.findLastIndex(({ role }) => role === 'assistant') + 1);
}
