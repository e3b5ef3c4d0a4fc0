import { getPageConsentCopy } from '@/canvas/copy/pageConsent.copy';
import { type CanvasArtifact, isEdited } from '@/canvas/data/workspace/canvasTabs';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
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
  /** Takes wishes until it is shown. */
  question: { wishes: PageWish[]; answer: Promise<boolean> } | null;
};

/** A page that starts asks for all it needs, one after the other: the user gets one question. */
const GATHER_MS = 150;
const LONGEST_TITLE = 60;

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

/**
 * A model wrote the page, and whatever it had read may have told it what to write. So the user is
 * asked the first time that a page wants something of theirs; the answer holds until somebody else changes its code.
 */
export async function consentTo(page: CanvasArtifact, wishes: PageWish[]): Promise<boolean> {
  noteShownPage(page);
  const consent = consents.get(page.id) ?? { foreign: foreignTextOf(page), answers: {}, question: null };
  consents.set(page.id, consent);
  for (const wish of wishes) consent.answers[wish] ??= addToQuestion(consent, page, wish);
  const answers = await Promise.all(wishes.map((wish) => consent.answers[wish]));
  return answers.every(Boolean);
}

function addToQuestion(consent: Consent, page: CanvasArtifact, wish: PageWish) {
  if (!consent.question) {
    const wishes: PageWish[] = [];
    const ready = wait(GATHER_MS).then(untilNobodyWrites);
    const answer = ready.then(() => {
      consent.question = null;
      // Somebody else may have signed in, or the page may have become another.
      return consents.get(page.id) === consent && ask(page.title, wishes);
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
      { onDismiss: () => resolve(false), isUnasked: true },
    );
  });
