import type { Href } from 'expo-router';
import { checkAIConsentStatus, checkOnboardingStatus } from './consentStatus';

/** Where a user goes who has just signed in. */
export async function findLanding(accessToken: string): Promise<Href> {
  const [{ needsOnboarding }, { needsConsent }] = await Promise.all([
    checkOnboardingStatus(accessToken),
    checkAIConsentStatus(accessToken),
  ]);
  if (needsOnboarding) return '/(auth)/onboarding';
  return needsConsent ? '/(auth)/ai-consent' : '/(tabs)';
}
