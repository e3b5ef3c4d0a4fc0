import type { ChatMessage } from './chatMessage';
import { isPasted } from './pastedTexts';
import { userMessageText } from './userMessageText';

/**
 * What opens or replaces something by itself has the user's own words behind it, or a press. Beside a text that somebody
 * else may have written, a question only gets an answer, and who wants to know what the text says gets an account of it.
 */
export type Wish = 'work' | 'account' | 'answer';

export type Request = {
  wish: Wish;
  /** Where it may say that the user wants a document. */
  words: string;
};

/** What the user has asked for with the message that this reply answers. */
export function requestBehind(replyId: string, messages: readonly ChatMessage[]): Request {
  const place = messages.findIndex(({ id }) => id === replyId);
  const sent = messages.slice(0, place < 0 ? undefined : place).filter(({ role }) => role === 'user');
  const asked = sent.at(-1);
  const text = userMessageText(asked?.content);
  // An agent reads the user's mail.
  const isNear = messages[place]?.isAgentMessage || (asked !== undefined && bringsOthersText(asked));
  if (!isNear && !sent.some(bringsOthersText)) return { wish: 'work', words: text };

  const lines = linesOf(text);
  const own = lines.filter((line) => asked && !isPasted(line, asked)).join('\n') || introductionIn(lines);
  const wish = wishIn(own, isNear) ?? (text ? 'work' : 'answer');
  return { wish, words: own && wish === 'work' ? text : own };
}

const linesOf = (text: string) =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

function bringsOthersText(message: ChatMessage) {
  if (message.attachments?.length) return true;
  const lines = linesOf(userMessageText(message.content));
  return lines.length > 1 && lines.some((line) => isPasted(line, message));
}

/** All of it has come at once: whoever sends a text along says above or below it what they want. */
function introductionIn(lines: string[]) {
  const [first = ''] = lines;
  if (lines.length === 1 || /[:：]$/.test(first)) return first;
  return [first, lines.at(-1) ?? ''].find((line) => wishIn(line, true)) ?? '';
}

function wishIn(text: string, isNear: boolean) {
  const sentences = text.toLowerCase().match(/[^\n.?!？؟।。]+[.?!？؟।。]*/g) ?? [];
  const wishes = sentences.map((sentence) => wishOf(sentence.trim(), isNear));
  // The last one tells, but for a mere "Thank you".
  const last = sentences.findLastIndex((sentence) => sentence.trim().split(/\s+/).length > 2);
  return wishes.includes('work') ? 'work' : wishes.at(last);
}

// In the languages of the interface. In others, a question is known by its mark.

const POLITE = /^(?:please|(?:can|could|would|will) you(?: please)?|(?:how|what) about|why not) /;
/** "Can you", which stands behind its verb. */
const CAN = /(?:^|\s)(?:सक|পার)/;
const WANTS_ACCOUNT =
  /^(?:tell|explain|describe|read|check|sum|summari[sz]e|translate)\b(?!.* (?:and|then) )|(?:^|\s)(?:बता|समझा|पढ़|सारांश|अनुवाद|भन|बुझा|পড়|বল|বুঝ|সারাংশ|অনুবাদ)/;
const ASKS =
  /^(?:(?:and|but|so) )?(?:what|who|whose|when|where|why|how|which|is|are|was|were|does|did|should)\b|(?:^|\s)(?:क्या|कौन|किस|कब|कहाँ|क्यों|कैसे|किन|कसरी|कहिले|কী|কি|কে|কেন|কখন|কোথায়|কীভাবে)(?=\s|[?।,]|$)/;

function wishOf(sentence: string, isNear: boolean): Wish | undefined {
  const plain = sentence.replace(POLITE, '');
  if (isNear && WANTS_ACCOUNT.test(plain)) return 'account';
  if (plain !== sentence || CAN.test(sentence)) return 'work';
  return ASKS.test(sentence) || (isNear && /[?？؟]/.test(sentence)) ? 'answer' : undefined;
}
