import type { Href } from 'expo-router';
import { checkAIConsentStatus, checkOnboardingStatus } from './consentStatus';

/** Where a signed-in user has to go. `isDone` when the service says that nothing is left to set up. */
export async function findLanding(accessToken: string): Promise<{ href: Href; isDone: boolean }> {
  const [onboarding, consent] = await Promise.all([
    checkOnboardingStatus(accessToken),
    checkAIConsentStatus(accessToken),
  ]);
  if (onboarding.needsOnboarding) return { href: '/(auth)/onboarding', isDone: false };
  if (consent.needsConsent) return { href: '/(auth)/ai-consent', isDone: false };
  return { href: '/(tabs)', isDone: onboarding.isKnown && consent.isKnown };
}
