import { type Href, router } from 'expo-router';
import { createStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asText } from '@/services/parse';
import { tokenClaims } from '@/services/session/tokenClaims';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { checkAIConsentStatus, checkOnboardingStatus } from '../data/consentStatus';

const LANDINGS = {
  onboarding: '/(auth)/onboarding',
  consent: '/(auth)/ai-consent',
  done: '/(tabs)',
} as const satisfies Record<string, Href>;

/**
 * What the signed-in user has to do before the app is theirs. Until it is "done", no message leaves, and a link that
 * started the app waits.
 */
export const setup = createStore<keyof typeof LANDINGS | 'checking'>('done');
onUserChange(() => setup.set('done'));

const DONE_KEY = 'marrowtide_setup_done';

/** The service counts a new user as shown around before they have seen the workspace that was made for them. */
const isWorkspaceAwaited = () =>
  import('@/onboarding/data/keptConversation').then(
    (kept) => kept.isWorkspaceAwaited(),
    () => false,
  );

/** The service has told that only the consent is missing. */
let lacksOnlyConsent = false;

const keepDone = (userId: string) => keyValueStore.setItem(DONE_KEY, userId).catch(() => {});

/** The user has agreed. When the next page asks, the service may not know of it yet. */
export async function finishSetup() {
  setup.set('done');
  const userId = signedInUserId();
  if (lacksOnlyConsent && userId) await keepDone(userId);
}

/** Asks the service, and says where the user has to go. */
export async function findLanding(accessToken: string, { isShownAround = false } = {}): Promise<Href> {
  setup.set('checking');
  const [onboarding, consent] = await Promise.all([
    checkOnboardingStatus(accessToken),
    checkAIConsentStatus(accessToken),
  ]);
  const needsOnboarding = !isShownAround && (onboarding.needsOnboarding || (await isWorkspaceAwaited()));
  const step = needsOnboarding ? 'onboarding' : consent.needsConsent ? 'consent' : 'done';
  const userId = asText(tokenClaims(accessToken).sub);
  // An answer that comes when somebody else has signed in says nothing of them.
  if ([null, userId].includes(signedInUserId())) {
    setup.set(step);
    lacksOnlyConsent = step === 'consent' && onboarding.isKnown;
  }
  if (step === 'done' && onboarding.isKnown && consent.isKnown && userId) await keepDone(userId);
  return LANDINGS[step];
}

/** Where a start leads: the service is only asked until the device knows that this user is done. */
export async function findLandingAtStart(accessToken: string): Promise<Href> {
  setup.set('checking');
  const known = await keyValueStore.getItem(DONE_KEY).catch(() => null);
  if (known === null || known !== tokenClaims(accessToken).sub) return findLanding(accessToken);
  setup.set('done');
  return LANDINGS.done;
}

/** Whether the user may use the app. Waits while that is being checked, and leads to what is left to do. */
export async function isSetUp(): Promise<boolean> {
  const step = setup.snapshot();
  if (step === 'checking') {
    await new Promise<void>((resolve) => {
      const stop = setup.subscribe(() => {
        stop();
        resolve();
      });
    });
    return isSetUp();
  }
  if (step !== 'done') router.replace(LANDINGS[step]);
  return step === 'done';
}
