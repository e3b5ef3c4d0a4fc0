import { collectWorkspace } from '@/onboarding/data/generatedWorkspace';
import { requestGeneration } from '@/onboarding/data/onboardingApi';
import { transcriptOf } from '@/onboarding/data/transcript';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { applyOnboardingLanguage } from '../applyOnboardingLanguage';
import type { OnboardingFlow } from '../flow';

/**
 * Makes a workspace from everything that was typed or said. Only the first call counts, as it ends the conversation's
 * phase.
 */
export function generateWorkspace({ conversation, state, phaseSignal, enter }: OnboardingFlow) {
  // A skip is being saved, or a workspace is being made already.
  if (phaseSignal().aborted || state.snapshot().phase === 'generating') return;
  patch(conversation, { due: { is: 'workspace', isAsked: false } });
  enter('generating');
}

export function createGeneratingPhase(flow: OnboardingFlow, endCall: () => Promise<void>) {
  const { conversation } = flow;

  async function generate() {
    await endCall();
    const current = conversation.snapshot();
    // If the app has restarted since its request, it doesn't know whether a workspace was made.
    const resumedAt = current.due.is === 'workspace' && current.due.isAsked ? Date.now() : undefined;
    const setAsked = (isAsked: boolean) => patch(conversation, { due: { is: 'workspace', isAsked } });
    const request = { languageCode: current.languageCode, transcript: transcriptOf(current) };
    setAsked(true);
    return flow
      .inSession((sessionId) => requestGeneration({ ...request, sessionId }, resumedAt))
      .catch((error) => {
        setAsked(false);
        throw error;
      });
  }

  return {
    open: flow.createAction('Workspace generation failed', async () => {
      const made = await generate();
      const { languageCode, apps } = conversation.snapshot();
      applyOnboardingLanguage(flow, made.languageCode ?? languageCode);
      const workspace = await collectWorkspace(made, apps);
      patch(conversation, { due: { is: 'look', workspace, madeAt: Date.now() } });
      flow.enter('reveal');
      haptics.success();
    }),
  };
}
