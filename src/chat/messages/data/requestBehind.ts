import { removeContext } from '@/turns/data/marks/stripCanvasMarkers';
import type { ChatMessage } from './chatMessage';
import { textsOfPastedFiles, typedIn } from './pastedTexts';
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
  const before = messages.slice(0, place < 0 ? undefined : place);
  const asked = before.findLast(({ role }) => role === 'user');
  const text = userMessageText(asked?.content);
  const reply = messages[place];
  const isNear = reply?.isAgentMessage === true || bringsOthersText(asked);
  if (!isNear && !hasSources && ![...before, reply].some(bringsOthersText))
    return { wish: 'work', words: text };

  const own = (asked && typedIn(text, asked)) || introductionIn(text);
  const wish = wishIn(own, isNear) ?? (text ? 'text' : 'answer');
  if (!asksForWork(wish)) return { wish: isNear ? wish : 'account', words: own };
  // A picture is rather of the page at hand.
  const isAtPage = !isNear || isPicture(asked) ? hasPage : bringsPage(asked, own);
  return { wish: isAtPage ? 'work' : wish, words: own, withTheirs: text };
}

/** By these the assistant writes, draws and asks. By any other it may read what somebody else has written. */
const OWN_TOOLS = /^(?:ask|canvas|code|media|memory|sandbox|skills|task|workspace)\.(?!read_url|add_web)/;

function bringsOthersText(message?: ChatMessage): boolean {
  if (!message) return false;
  const { role, isAgentMessage = false, toolExecutions = [] } = message;
  // An agent reads the user's mail.
  if (role !== 'user')
    return isAgentMessage || toolExecutions.some(({ toolName }) => !OWN_TOOLS.test(toolName));
  if (message.attachments?.length) return true;
  const text = userMessageText(message.content);
  const typed = typedIn(text, message);
  // All of one line may have been dictated.
  return typed !== text && (typed !== '' || text.includes('\n'));
}

const isPicture = ({ attachments = [] }: Partial<ChatMessage> = {}) =>
  attachments.length > 0 && attachments.every(({ type }) => type === 'image');

/** One that is to be changed. A mail may hold one too, and then gets an answer. */
function bringsPage({ content = '', attachments = [] }: Partial<ChatMessage> = {}, own: string) {
  const files = attachments.length > 0 ? textsOfPastedFiles().map((file) => file.content) : [];
  return [removeContext(content), ...files].some((text) => HOLDS_PAGE.test(text)) && !ANSWERS.test(own);
}

const HOLDS_PAGE = /\[CANVAS_OPEN[\s:]+(?!markdown)|```(?:html|[jt]sx|svg)|<!doctype html/i;

/** All of it has come at once: whoever sends a text along says above or below it what they want. */
function introductionIn(text: string) {
  const lines = text.split('\n').filter((line) => line.trim());
  const [first = ''] = lines;
  if (lines.length === 1 || /[:：]$/.test(first)) return first;
  return [first, lines.at(-1) ?? ''].find((line) => wishIn(line, true)) ?? '';
}

function wishIn(text: string, isNear: boolean) {
  const sentences = text.toLowerCase().match(/(?:[^\n.?!？؟।。]|[.?!](?=\S))+[.?!？؟।。]*/g) ?? [];
  const wishes = sentences.map((sentence) => wishOf(sentence.trim(), isNear));
  // The last one tells, but for a mere "Thank you".
  const last = sentences.findLastIndex((sentence) => sentence.trim().split(/\s+/).length > 2);
  return wishes.find((wish) => wish === 'work') ?? wishes.find((wish) => wish === 'text') ?? wishes.at(last);
}

// In the languages of the interface. In others, a question is known by its mark, and what isn't understood opens no page.

const PAGE =
  '(?:web ?)?(?:page|site|seite|p[áa]gina)s?|html|canvas|app|form|game|quiz|dashboard|slides|flyer|poster|invitation|timeline|chart|map';
/** One that is still to be made, and not "the page" or "my app". */
const WANTS_PAGE = new RegExp(
  [
    `(?:^|\\b(?:an?|as|into|une?|eine?|una?|uma?) )(?:(?!(?:the|th[ei]se?|that|my|your|our|his|her|their|cette|diese|esta)\\b)[\\w-]+ ){0,3}(?:${PAGE})\\b`,
    `^(?:build|design)\\b|\\b(?:interactive|slides|visuali[sz]e)\\b|^translate (?:my|the|this) (?:${PAGE})\\b`,
    '(?:पेज|पृष्ठ|साइट|पोस्टर)(?:.*(?:बना|तैयार)|$)|(?:পেজ|পৃষ্ঠা|সাইট|পোস্টার)(?:.*(?:বানা|তৈরি)|$)',
  ].join('|'),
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
  const isRequest = plain !== sentence || REQUEST_BEHIND.test(sentence);
  if (!isRequest && ASKS.test(sentence)) return 'answer';
  if (WANTS_PAGE.test(plain) || WANTS_PAGE.test(sentence)) return 'work';
  if (isNear && WANTS_ACCOUNT.test(plain)) return 'account';
  if (isRequest) return 'text';
  return isNear && /[?？؟]/.test(sentence) ? 'answer' : undefined;
}
