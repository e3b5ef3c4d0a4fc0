import { collectWorkspace } from '@/onboarding/data/generatedWorkspace';
import { requestGeneration } from '@/onboarding/data/onboardingApi';
import { transcriptOf } from '@/onboarding/data/transcript';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { applyOnboardingLanguage } from '../applyOnboardingLanguage';
import type { OnboardingFlow } from '../flow';

export function generateWorkspace({ conversation, state, phaseSignal, enter }: OnboardingFlow) {
  // Does nothing if a workspace is already being made, or if the user is skipping the onboarding, which ends the phase.
  if (phaseSignal().aborted || state.snapshot().phase === 'generating') return;
  patch(conversation, { due: { is: 'workspace', isAsked: false } });
  enter('generating');
}

/** The phase in which the service makes the workspace. */
export function createGeneratingPhase(flow: OnboardingFlow, endCall: () => Promise<void>) {
  const { conversation } = flow;

  async function generate() {
    await endCall();
    const current = conversation.snapshot();
    // If the app restarted after requesting the workspace (`isAsked`), the service may still be making it.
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
      const generated = await generate();
      const { languageCode, apps } = conversation.snapshot();
      applyOnboardingLanguage(flow, generated.languageCode ?? languageCode);
      const workspace = await collectWorkspace(generated, apps);
      patch(conversation, { due: { is: 'reveal', workspace, madeAt: Date.now() } });
      flow.enter('reveal');
      haptics.success();
    }),
  };
}
