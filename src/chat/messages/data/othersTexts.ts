import type { ChatMessage } from './chatMessage';
import { typedIn } from './pastedTexts';
import { userMessageText } from './userMessageText';

/** By these the assistant writes, draws and asks. By any other it may read what somebody else has written. */
const OWN_TOOLS = /^(?:ask|canvas|code|media|memory|sandbox|skills|task|workspace)\.(?!read_url|add_web)/;

/**
 * Whether this turn brought the assistant a text that somebody else may have written, and that may have told it what to
 * answer. An agent reads the user's mail.
 */
export function hasOthersTexts(replyId: string, messages: readonly ChatMessage[]): boolean {
  const place = messages.findIndex(({ id }) => id === replyId);
  const { isAgentMessage = false, toolExecutions = [] } = messages[place] ?? {};
  if (isAgentMessage || toolExecutions.some(({ toolName }) => !OWN_TOOLS.test(toolName))) return true;
  const asked = messages.slice(0, place < 0 ? undefined : place).findLast(({ role }) => role === 'user');
  return asked !== undefined && (Boolean(asked.attachments?.length) || holdsPasted(asked));
}

function holdsPasted(message: ChatMessage) {
  const text = userMessageText(message.content);
  const typed = typedIn(text, message);
  // All of one line may have been dictated.
  return typed !== text && (typed !== '' || text.includes('\n'));
}
