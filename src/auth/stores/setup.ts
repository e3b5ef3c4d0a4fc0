// Before users can use the app, they finish the onboarding, and agree to what is sent to the AI.

import { type Href, router } from 'expo-router';
import { createStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asText } from '@/services/parse';
import { tokenClaims } from '@/services/session/tokenClaims';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { checkAIConsentStatus, checkOnboardingStatus } from '../data/consentStatus';

const ROUTES = {
  onboarding: '/(auth)/onboarding',
  consent: '/(auth)/ai-consent',
  done: '/(tabs)',
} as const satisfies Record<string, Href>;

/**
 * The next step: checking → onboarding → consent → done. Also "done" while nobody is signed in. Until it is "done", no
 * message is sent, and links from outside the app aren't opened.
 */
export const setup = createStore<keyof typeof ROUTES | 'checking'>('done');
onUserChange(() => setup.set('done'));

const DONE_KEY = 'marrowtide_setup_done';

/**
 * Whether the user hasn't seen their new workspace yet. The service may already say that the onboarding is finished.
 */
const isWorkspaceAwaited = () =>
  import('@/onboarding/data/storedConversation').then(
    (storedConversation) => storedConversation.isWorkspaceAwaited(),
    () => false,
  );

/** Whether the setup is done once the user agrees. False if it is unknown whether the onboarding is finished. */
let needsOnlyConsent = false;

const storeDone = (userId: string) => keyValueStore.setItem(DONE_KEY, userId).catch(() => {});

/**
 * Called once the user has agreed. The device remembers it, as the service may return the old status at the next start.
 */
export async function finishSetup() {
  setup.set('done');
  const userId = signedInUserId();
  if (needsOnlyConsent && userId) await storeDone(userId);
}

/**
 * Returns the route for what the user still has to do. Pass "finished" if the user has just finished the onboarding, as
 * the service may not know it yet, and "postponed" to offer it again at the next start.
 */
export async function findSetupRoute(
  accessToken: string,
  onboardingState?: 'finished' | 'postponed',
): Promise<Href> {
  setup.set('checking');
  const [onboarding, consent] = await Promise.all([
    checkOnboardingStatus(accessToken),
    checkAIConsentStatus(accessToken),
  ]);
  const needsOnboarding = !onboardingState && (onboarding.needsOnboarding || (await isWorkspaceAwaited()));
  const isOnboardingKnown = onboarding.isKnown && onboardingState !== 'postponed';
  const step = needsOnboarding ? 'onboarding' : consent.needsConsent ? 'consent' : 'done';
  const userId = asText(tokenClaims(accessToken).sub);
  // The signed-in user may not be known yet (null). If it is another one, the result isn't about them.
  if ([null, userId].includes(signedInUserId())) {
    setup.set(step);
    needsOnlyConsent = step === 'consent' && isOnboardingKnown;
  }
  if (step === 'done' && isOnboardingKnown && consent.isKnown && userId) await storeDone(userId);
  return ROUTES[step];
}

/** Returns the first route after the app's start. Sends no request if the device knows that the setup is done. */
export async function findRouteAtLaunch(accessToken: string): Promise<Href> {
  setup.set('checking');
  const doneUserId = await keyValueStore.getItem(DONE_KEY).catch(() => null);
  if (doneUserId === null || doneUserId !== tokenClaims(accessToken).sub) return findSetupRoute(accessToken);
  setup.set('done');
  return ROUTES.done;
}

/** Waits for a running check, and opens a missing step. Returns whether the setup is finished. */
export async function waitForSetup(): Promise<boolean> {
  const step = setup.snapshot();
  if (step === 'checking') {
    await new Promise<void>((resolve) => {
      const stop = setup.subscribe(() => {
        stop();
        resolve();
      });
    });
    return waitForSetup();
  }
  if (step !== 'done') router.replace(ROUTES[step]);
  return step === 'done';
}
