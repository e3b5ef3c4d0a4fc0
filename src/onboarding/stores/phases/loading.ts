import { resolveUiLocale } from '@/i18n/locales';
import { type Conversation, isUnfinished } from '@/onboarding/data/conversation';
import { fetchOnboardingStart } from '@/onboarding/data/onboardingApi';
import { readConversation } from '@/onboarding/data/storedConversation';
import { log, type OnboardingFlow, type OnboardingPhase } from '../flow';
import { leaveOnboarding } from '../leaving';
import { showTexts } from '../showTexts';

/** Returns the phase in which a stored conversation continues. */
function phaseOf(conversation: Conversation): OnboardingPhase {
  if (conversation.due.is === 'reveal') return 'reveal';
  if (conversation.due.is === 'workspace') return 'generating';
  return isUnfinished(conversation) ? conversation.heldBy : 'language';
}

/**
 * Continues the stored conversation or begins a new one. Leaves the screen if the user needs no onboarding. Also if that
 * is unknown, but then the next start asks again.
 */
export async function loadOnboardingState(flow: OnboardingFlow) {
  const { conversation, phaseSignal, enter } = flow;
  const signal = phaseSignal();
  try {
    const [start, stored] = await Promise.all([fetchOnboardingStart(), readConversation()]);
    if (signal.aborted) return;
    // The service counts the onboarding as completed once the workspace is made, even if the user hasn't seen it.
    const hasUnseenWorkspace =
      stored?.due.is === 'reveal' || (stored?.due.is === 'workspace' && start.hasWorkspace);
    if (!start.isNeeded && !hasUnseenWorkspace) {
      void flow.removeStored();
      return await leaveOnboarding(flow);
    }
    conversation.set(
      (current) =>
        stored ?? { ...current, firstName: start.firstName, languageCode: resolveUiLocale(start.language) },
    );
    await showTexts(flow);
    if (signal.aborted) return;
    flow.startStoring();
    enter(phaseOf(conversation.snapshot()));
  } catch (error) {
    if (signal.aborted) return;
    log('Could not load profile:', error);
    await leaveOnboarding(flow, 'postponed');
  }
}
