import { resolveUiLocale } from '@/i18n/locales';
import { type Conversation, isUnderWay } from '@/onboarding/data/conversation';
import { readConversation } from '@/onboarding/data/keptConversation';
import { fetchOnboardingStart } from '@/onboarding/data/onboardingApi';
import { leaveOnboarding } from '../leaving';
import { showTexts } from '../showTexts';
import { log, type OnboardingPhase, type Stage } from '../stage';

/** Returns the phase in which a stored conversation continues. */
function phaseOf(conversation: Conversation): OnboardingPhase {
  if (conversation.due.is === 'look') return 'reveal';
  if (conversation.due.is === 'workspace') return 'generating';
  return isUnderWay(conversation) ? conversation.heldBy : 'language';
}

export async function loadOnboardingState(stage: Stage) {
  const { conversation, stay, enter } = stage;
  const signal = stay();
  try {
    const [start, kept] = await Promise.all([fetchOnboardingStart(), readConversation()]);
    if (signal.aborted) return;
    // The service counts the onboarding as completed before the user has seen their workspace.
    const isAwaited = kept?.due.is === 'look' || (kept?.due.is === 'workspace' && start.hasWorkspace);
    if (!start.isNeeded && !isAwaited) {
      void stage.forget();
      return await leaveOnboarding(stage);
    }
    conversation.set(
      (current) =>
        kept ?? { ...current, firstName: start.firstName, languageCode: resolveUiLocale(start.language) },
    );
    await showTexts(stage);
    if (signal.aborted) return;
    stage.keep();
    enter(phaseOf(conversation.snapshot()));
  } catch (error) {
    if (signal.aborted) return;
    log('Could not load profile:', error);
    await leaveOnboarding(stage);
  }
}
