import { getPageConsentCopy } from '@/canvas/copy/pageConsent.copy';
import { type CanvasArtifact, isEdited } from '@/canvas/data/workspace/canvasTabs';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { bytesToBase64 } from '@/services/base64';
import { deviceRecords } from '@/services/deviceRecords';
import { onUserChange } from '@/services/session/userChange';
import { shorten } from '@/services/shorten';
import { wait } from '@/services/timing';
import { untilNotWriting } from '@/ui/controls/typing';

// A page in the canvas can ask for the user's contexts, meetings and more. The user is asked first, because the model
// that has written the page may have followed somebody else's text.

/** What a page may do only if the user allows it. */
export type PagePermission = 'assistant' | 'contexts' | 'meetings' | 'pictures' | 'storage';

type Consent = {
  /** The answers stay valid if the user edits this text, but not if anybody else does. */
  foreignText: ForeignText;
  answers: Partial<Record<PagePermission, Promise<boolean>>>;
  refused: PagePermission[];
  /** Until the question is shown, permissions can be added. */
  question: { permissions: PagePermission[]; answer: Promise<boolean> } | null;
  codeWithStoredPermission?: string;
};

/** What a starting page requests within this time goes into one question. */
const GATHER_REQUESTS_MS = 150;
const LONGEST_TITLE = 60;

/** The digests of texts that may use a page's storage, by the token of the published page. */
const allowedTexts = deviceRecords('marrowtide:pageStorage:', { days: 180 });

const consents = new Map<string, Consent>();
onUserChange(() => consents.clear());

/** The part of a page that isn't the user's own. Their own typing leads to no new question. */
type ForeignText = {
  /**
   * Short digests of the assistant's last text and edit in this page. Other texts may have the same, so `text` is
   * compared, too.
   */
  digests: string;
  /** The page's code, or null once the user has edited it. */
  text: string | null;
};

const foreignTextOf = (page: CanvasArtifact): ForeignText => ({
  digests: `${page.given} ${page.handledEdit}`,
  // Without `given`, as in tabs from older versions of the app, it's unknown whether the user has edited the page.
  text: page.given !== undefined && isEdited(page) ? null : page.code,
});

/** Call this whenever a page is shown. */
export function forgetOutdatedPermissions(page: CanvasArtifact) {
  const consent = consents.get(page.id);
  if (!consent) return;
  const { digests, text } = foreignTextOf(page);
  const isSame =
    digests === consent.foreignText.digests && (text === null || text === consent.foreignText.text);
  if (!isSame) consents.delete(page.id);
}

/** Only for a press on "Refresh": otherwise, a page could ask until it is allowed. */
export function forgetRefusals(page: CanvasArtifact) {
  const consent = consents.get(page.id);
  for (const permission of consent?.refused.splice(0) ?? []) delete consent?.answers[permission];
}

/**
 * The user's answer counts until somebody else changes the page. Permission to use the page's own storage also survives
 * a restart.
 */
export async function requestPermissions(
  page: CanvasArtifact,
  permissions: PagePermission[],
): Promise<boolean> {
  forgetOutdatedPermissions(page);
  const consent = consents.get(page.id) ?? {
    foreignText: foreignTextOf(page),
    answers: {},
    refused: [],
    question: null,
  };
  consents.set(page.id, consent);
  for (const permission of permissions)
    consent.answers[permission] ??=
      permission === 'storage'
        ? askUnlessRemembered(consent, page)
        : addToQuestion(consent, page, permission);
  const answers = await Promise.all(permissions.map((permission) => consent.answers[permission]));
  const isAllowed = answers.every(Boolean);
  if (isAllowed && permissions.includes('storage')) void storePermission(consent, page);
  return isAllowed;
}

async function askUnlessRemembered(consent: Consent, page: CanvasArtifact) {
  const [remembered, sum] = await Promise.all([
    page.token && allowedTexts.at(page.token).read(),
    secureDigest(page.code),
  ]);
  const isRemembered = remembered && sum !== null && remembered.sum === sum;
  // If somebody else has changed the page meanwhile, `addToQuestion` refuses without asking.
  return (isRemembered && consents.get(page.id) === consent) || addToQuestion(consent, page, 'storage');
}

/** Stores that the page may use its storage with this text. */
async function storePermission(consent: Consent, { token, code }: CanvasArtifact) {
  if (!token || consent.codeWithStoredPermission === code) return;
  consent.codeWithStoredPermission = code;
  const record = allowedTexts.at(token);
  const sum = await secureDigest(code);
  if (sum !== null) await record.write({ sum });
}

/** Returns null if the browser can't compute the digest, as on a page without HTTPS. */
async function secureDigest(text: string) {
  const sum = await globalThis.crypto?.subtle?.digest('SHA-256', new TextEncoder().encode(text));
  return sum ? bytesToBase64(sum) : null;
}

function addToQuestion(consent: Consent, page: CanvasArtifact, permission: PagePermission) {
  if (!consent.question) {
    const permissions: PagePermission[] = [];
    const ready = wait(GATHER_REQUESTS_MS).then(untilNotWriting);
    const answer = ready.then(async () => {
      consent.question = null;
      // Somebody else may have signed in, or changed the page.
      const isAllowed = consents.get(page.id) === consent && (await ask(page.title, permissions));
      if (!isAllowed) consent.refused.push(...permissions);
      return isAllowed;
    });
    consent.question = { permissions, answer };
  }
  consent.question.permissions.push(permission);
  return consent.question.answer;
}

const ask = (title: string, permissions: PagePermission[]) =>
  new Promise<boolean>((resolve) => {
    const copy = currentCopy(getPageConsentCopy);
    const name = shorten(title.replace(/\s+/g, ' ').trim(), LONGEST_TITLE);
    const list = permissions.map((permission) => `• ${copy[permission]}`).join('\n');
    showAlert(
      copy.question(name),
      `${list}\n\n${copy.warning}`,
      [
        { text: copy.refuse, style: 'cancel', onPress: () => resolve(false) },
        { text: copy.allow, onPress: () => resolve(true) },
      ],
      { cancelable: false, onDismiss: () => resolve(false), isUnexpected: true },
    );
  });
