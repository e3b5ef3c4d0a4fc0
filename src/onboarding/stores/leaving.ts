import { router } from 'expo-router';
import { findSetupRoute } from '@/auth/stores/setup';
import { getCurrentSession } from '@/services/session/session';
import { recordSkip } from '../data/onboardingApi';
import { applyOnboardingLanguage } from './applyOnboardingLanguage';
import type { OnboardingFlow } from './flow';

/** Opens the next screen: the AI consent if it is missing, or else the app. */
export async function leaveOnboarding(
  { isShown }: OnboardingFlow,
  onboardingState: 'finished' | 'postponed' = 'finished',
) {
  const session = await getCurrentSession().catch(() => null);
  const landing = session && (await findSetupRoute(session.access_token, onboardingState));
  if (isShown()) router.replace(landing ?? '/(tabs)');
}

export const createSkip = (flow: OnboardingFlow) =>
  flow.createAction('Could not skip onboarding', async () => {
    const { languageCode } = flow.conversation.snapshot();
    // Drops a pending reply, and prevents a workspace from being requested meanwhile.
    flow.endPhase();
    await recordSkip(languageCode);
    applyOnboardingLanguage(flow, languageCode);
    await flow.removeStored();
    await leaveOnboarding(flow);
  });
