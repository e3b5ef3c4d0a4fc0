import { router } from 'expo-router';
import { findLanding } from '@/auth/stores/setup';
import { getCurrentSession } from '@/services/session/session';
import { recordSkip } from '../data/onboardingApi';
import { applyOnboardingLanguage } from './applyOnboardingLanguage';
import type { Stage } from './stage';

export async function leaveOnboarding({ isShown }: Stage) {
  const session = await getCurrentSession().catch(() => null);
  const landing = session && (await findLanding(session.access_token, { isShownAround: true }));
  if (isShown()) router.replace(landing ?? '/(tabs)');
}

export const createSkip = (stage: Stage) =>
  stage.step('Could not skip onboarding', async () => {
    const { languageCode } = stage.conversation.snapshot();
    // Stops everything that is in progress in this phase.
    stage.endStay();
    await recordSkip(languageCode);
    applyOnboardingLanguage(stage, languageCode);
    await stage.forget();
    await leaveOnboarding(stage);
  });
