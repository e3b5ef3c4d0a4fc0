import { removeContext } from '@/turns/data/marks/stripCanvasMarkers';
import type { ChatMessage } from './chatMessage';
import { isPasted, textsOfPastedFiles } from './pastedTexts';
import { userMessageText } from './userMessageText';

/**
 * What opens or replaces something by itself has the user's own words behind it, or a press. Beside a text that somebody
 * else may have written, a question only gets an "answer", and who wants to know what the text says gets an "account" of
 * it. Other work makes a "text". A page opens by itself for who has named one, or is at work on one ("work"): nobody who
 * has a mail answered expects to see one, though the mail may have talked the assistant into it.
 */
export type Wish = 'work' | 'text' | 'account' | 'answer';

export const asksForWork = (wish: Wish) => wish === 'work' || wish === 'text';

export type Request = {
  wish: Wish;
  /** Where it may say that the user wants a document. */
  words: string;
  /** With what they have sent along to be worked on. */
  withTheirs?: string;
};

type Surroundings = {
  /** The chat draws on contexts or meetings. */
  hasSources?: boolean;
  /** The canvas shows one: the user's words have opened it, or a press. */
  hasPage?: boolean;
};

/** What the user has asked for with the message that this reply answers. */
export function requestBehind(
  replyId: string,
  messages: readonly ChatMessage[],
  { hasSources = false, hasPage = false }: Surroundings = {},
): Request {
  const place = messages.findIndex(({ id }) => id === replyId);
  const reply = messages[place];
  const sent = messages.slice(0, place < 0 ? undefined : place).filter(({ role }) => role === 'user');
  const asked = sent.at(-1);
  const text = userMessageText(asked?.content);
  // An agent reads the user's mail.
  const isNear = reply?.isAgentMessage || (asked !== undefined && bringsOthersText(asked));
  if (!isNear && !sent.some(bringsOthersText)) {
    const isAlone =
      !hasSources && !reply?.toolExecutions?.some(({ toolName }) => READS_OTHERS.test(toolName));
    return { wish: isAlone || wishIn(text, false) !== 'answer' ? 'work' : 'account', words: text };
  }

  const lines = linesOf(text);
  const own = lines.filter((line) => asked && !isPasted(line, asked)).join('\n') || introductionIn(lines);
  const wish = wishIn(own, isNear) ?? (text ? 'work' : 'answer');
  if (wish !== 'work') return { wish, words: own };
  const isAtPage = isNear ? asked !== undefined && bringsPage(asked, own) : hasPage;
  return { wish: isAtPage || NAMES_PAGE.test(own) ? 'work' : 'text', words: own, withTheirs: text };
}

/** Pages of the web, and what other people have put into a context. */
const READS_OTHERS = /^(?:research|browser|context|sources)\./;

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

/** One that is to be changed, or a picture of it. A mail may hold one too, and then gets an answer. */
function bringsPage({ content, attachments = [] }: ChatMessage, own: string) {
  const isPicture = attachments.length > 0 && attachments.every(({ type }) => type === 'image');
  const files = attachments.length > 0 ? textsOfPastedFiles().map((file) => file.content) : [];
  return (
    isPicture ||
    ([removeContext(content), ...files].some((text) => HOLDS_PAGE.test(text)) && !ANSWERS.test(own))
  );
}

const HOLDS_PAGE = /\[CANVAS_OPEN[\s:]+(?!markdown)|```(?:html|[jt]sx|svg)|<!doctype html/i;

/** All of it has come at once: whoever sends a text along says above or below it what they want. */
function introductionIn(lines: string[]) {
  const [first = ''] = lines;
  if (lines.length === 1 || /[:：]$/.test(first)) return first;
  return [first, lines.at(-1) ?? ''].find((line) => wishIn(line, true) || NAMES_PAGE.test(line)) ?? '';
}

function wishIn(text: string, isNear: boolean) {
  const sentences = text.toLowerCase().match(/[^\n.?!？؟।。]+[.?!？؟।。]*/g) ?? [];
  const wishes = sentences.map((sentence) => wishOf(sentence.trim(), isNear));
  // The last one tells, but for a mere "Thank you".
  const last = sentences.findLastIndex((sentence) => sentence.trim().split(/\s+/).length > 2);
  return wishes.includes('work') ? 'work' : wishes.at(last);
}

// In the languages of the interface. In others, a question is known by its mark, and what isn't understood opens no page.

const PAGE =
  '(?:web ?)?(?:page|site|seite|p[áa]gina)s?|html|canvas|app|form|game|quiz|dashboard|slides|flyer|poster|invitation|timeline|chart|map';
/** Or something that is to be made. */
const NAMES_PAGE = new RegExp(
  `\\b(?:${PAGE}|build|create|design|interactive|make(?! sense| sure)|visuali[sz]e)\\b|पेज|पृष्ठ|साइट|बना|तैयार|পেজ|পৃষ্ঠা|সাইট|বানা|তৈরি`,
  'i',
);
/** Not of one that is there. */
const WANTS_PAGE = new RegExp(
  `\\b(?:an?|as|into|une?|eine?|una?|uma?) (?:[\\w-]+ )?(?:${PAGE})\\b|^translate (?:my|the|this) (?:${PAGE})\\b`,
);
const ANSWERS = /^(?:please )?(?:answer|reply|respond|write back)\b|जवाब|जवाफ|उत्तर|জবাব|উত্তর/i;

const QUESTION_WORD = 'what|who|whose|when|where|why|how|which';
/** "What about", "Can you", and "I need one, can you". */
const REQUEST = new RegExp(
  `^(?:please|(?:how|what) about|why not|(?!(?:${QUESTION_WORD})\\b).*?\\b(?:(?:can|could|would|will) you|could we|is (?:it possible|there a way) to)(?: please)?) `,
);
/** "Can you", and "Make it for me", which stand behind their verb. */
const REQUEST_BEHIND = /(?:^|\s)(?:सक|পার)|(?:बना|लिख|कर) द(?:ो|ें)|(?:বানিয়ে|লিখে|করে) দ(?:ে|ি)|বানাবে/;
const WANTS_ACCOUNT =
  /^(?:tell|explain|describe|read|check|sum|summari[sz]e|translate)\b(?!.* (?:and|then) )|(?:^|\s)(?:बता|समझा|पढ़|सारांश|अनुवाद|भन|बुझा|পড়|বল|বুঝ|সারাংশ|অনুবাদ)/;
/** "When they ask, say July" doesn't. */
const ASKS = new RegExp(
  `^(?:(?:and|but|so) )?(?:(?:${QUESTION_WORD})(?! (?:i|it|you|we|they|he|she|the|this|that)\\b)|is|are|was|were|does|did|should (?:i|we|it|they|he|she|the|this|that))\\b|(?:^|\\s)(?:क्या|कौन|किस|कब|कहाँ|क्यों|कैसे|किन|कसरी|कहिले|কী|কি|কে|কেন|কখন|কোথায়|কীভাবে)(?=\\s|[?।,]|$)`,
);

function wishOf(sentence: string, isNear: boolean): Wish | undefined {
  const plain = sentence.replace(REQUEST, '');
  const wantsPage = WANTS_PAGE.test(sentence);
  if (isNear && !wantsPage && WANTS_ACCOUNT.test(plain)) return 'account';
  if (plain !== sentence || REQUEST_BEHIND.test(sentence)) return 'work';
  return ASKS.test(sentence) || (isNear && !wantsPage && /[?？؟]/.test(sentence)) ? 'answer' : undefined;
}
