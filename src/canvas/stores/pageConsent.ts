import { getPageConsentCopy } from '@/canvas/copy/pageConsent.copy';
import { type CanvasArtifact, isEdited } from '@/canvas/data/workspace/canvasTabs';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { bytesToBase64 } from '@/services/base64';
import { keptRecords } from '@/services/kept';
import { onUserChange } from '@/services/session/userChange';
import { shorten } from '@/services/shorten';
import { wait } from '@/services/timing';
import { untilNobodyWrites } from '@/ui/controls/typing';

/** What a page can only do with the user's session. */
export type PageWish = 'assistant' | 'contexts' | 'meetings' | 'pictures' | 'storage';

type Consent = {
  /** With any other text by others the page is one that the user hasn't been asked about. */
  foreign: ForeignText;
  answers: Partial<Record<PageWish, Promise<boolean>>>;
  refused: PageWish[];
  /** Takes wishes until it is shown. */
  question: { wishes: PageWish[]; answer: Promise<boolean> } | null;
  /** The text that the device remembers. */
  remembered?: string;
};

/** A page that starts asks for all it needs, one after the other: the user gets one question. */
const GATHER_MS = 150;
const LONGEST_TITLE = 60;

/**
 * The text that may use a page's storage, by its token: a diary that nobody else has changed doesn't ask each morning.
 */
const allowedTexts = keptRecords('marrowtide:pageStorage:', { days: 180 });

/** By the artifact. */
const consents = new Map<string, Consent>();
onUserChange(() => consents.clear());

/** What others have put into a page: the user's own typing raises no new question. */
type ForeignText = {
  /** Two short sums. A text can be written to have those of another. */
  marks: string;
  /** The text itself, for as long as the user hasn't edited it. */
  text: string | null;
};

const foreignTextOf = (page: CanvasArtifact): ForeignText => ({
  marks: `${page.given} ${page.handledEdit}`,
  text: page.given !== undefined && isEdited(page) ? null : page.code,
});

/** Forgets the answers about a page in which somebody else has put another text. Call it whenever a page is shown. */
export function noteShownPage(page: CanvasArtifact) {
  const consent = consents.get(page.id);
  if (!consent) return;
  const { marks, text } = foreignTextOf(page);
  const isSame = marks === consent.foreign.marks && (text === null || text === consent.foreign.text);
  if (!isSame) consents.delete(page.id);
}

/** Only for a press on "Refresh": a page that is refused would ask until it is allowed. */
export function forgetRefusals(page: CanvasArtifact) {
  const consent = consents.get(page.id);
  for (const wish of consent?.refused.splice(0) ?? []) delete consent?.answers[wish];
}

/**
 * A model wrote the page, and whatever it had read may have told it what to write. So the user is
 * asked the first time that a page wants something of theirs; the answer holds until somebody else changes its code.
 * For the page's own storage it does so beyond a restart.
 */
export async function consentTo(page: CanvasArtifact, wishes: PageWish[]): Promise<boolean> {
  noteShownPage(page);
  const consent = consents.get(page.id) ?? {
    foreign: foreignTextOf(page),
    answers: {},
    refused: [],
    question: null,
  };
  consents.set(page.id, consent);
  for (const wish of wishes)
    consent.answers[wish] ??=
      wish === 'storage' ? askUnlessRemembered(consent, page) : addToQuestion(consent, page, wish);
  const answers = await Promise.all(wishes.map((wish) => consent.answers[wish]));
  const isAllowed = answers.every(Boolean);
  if (isAllowed && wishes.includes('storage')) void remember(consent, page);
  return isAllowed;
}

async function askUnlessRemembered(consent: Consent, page: CanvasArtifact) {
  const [known, sum] = await Promise.all([
    page.token && allowedTexts.at(page.token).read(),
    sumOf(page.code),
  ]);
  const isKnown = known && sum !== null && known.sum === sum;
  return (isKnown && consents.get(page.id) === consent) || addToQuestion(consent, page, 'storage');
}

/** With the user's own later words in it. */
async function remember(consent: Consent, { token, code }: CanvasArtifact) {
  if (!token || consent.remembered === code) return;
  consent.remembered = code;
  const record = allowedTexts.at(token);
  const sum = await sumOf(code);
  if (sum !== null) await record.write({ sum });
}

/** No other text can be written to have it. Null where the browser has none, as on a page without https. */
async function sumOf(text: string) {
  const sum = await globalThis.crypto?.subtle?.digest('SHA-256', new TextEncoder().encode(text));
  return sum ? bytesToBase64(sum) : null;
}

function addToQuestion(consent: Consent, page: CanvasArtifact, wish: PageWish) {
  if (!consent.question) {
    const wishes: PageWish[] = [];
    const ready = wait(GATHER_MS).then(untilNobodyWrites);
    const answer = ready.then(async () => {
      consent.question = null;
      // Somebody else may have signed in, or the page may have become another.
      const isAllowed = consents.get(page.id) === consent && (await ask(page.title, wishes));
      if (!isAllowed) consent.refused.push(...wishes);
      return isAllowed;
    });
    consent.question = { wishes, answer };
  }
  consent.question.wishes.push(wish);
  return consent.question.answer;
}

const ask = (title: string, wishes: PageWish[]) =>
  new Promise<boolean>((resolve) => {
    const copy = currentCopy(getPageConsentCopy);
    const name = shorten(title.replace(/\s+/g, ' ').trim(), LONGEST_TITLE);
    const list = wishes.map((wish) => `• ${copy[wish]}`).join('\n');
    showAlert(
      copy.question(name),
      `${list}\n\n${copy.warning}`,
      [
        { text: copy.refuse, style: 'cancel', onPress: () => resolve(false) },
        { text: copy.allow, onPress: () => resolve(true) },
      ],
      { cancelable: false, onDismiss: () => resolve(false), isUnasked: true },
    );
  });
