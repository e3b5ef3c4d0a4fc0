import { collectWorkspace } from '@/onboarding/data/generatedWorkspace';
import { requestGeneration } from '@/onboarding/data/onboardingApi';
import { transcriptOf } from '@/onboarding/data/transcript';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { applyOnboardingLanguage } from '../applyOnboardingLanguage';
import type { Stage } from '../stage';

/**
 * Makes a workspace from everything that was typed or said. Only the first call counts, as it ends the conversation's
 * phase.
 */
export function generateWorkspace({ conversation, state, stay, enter }: Stage) {
  // A skip is being saved, or a workspace is being made already.
  if (stay().aborted || state.snapshot().phase === 'generating') return;
  patch(conversation, { due: { is: 'workspace', isAsked: false } });
  enter('generating');
}

export function createGeneratingPhase(stage: Stage, endCall: () => Promise<void>) {
  const { conversation } = stage;

  async function generate() {
    await endCall();
    const said = conversation.snapshot();
    // If the app has restarted since its request, it doesn't know whether a workspace was made.
    const resumedAt = said.due.is === 'workspace' && said.due.isAsked ? Date.now() : undefined;
    const setAsked = (isAsked: boolean) => patch(conversation, { due: { is: 'workspace', isAsked } });
    const request = { languageCode: said.languageCode, transcript: transcriptOf(said) };
    setAsked(true);
    return stage
      .inSession((sessionId) => requestGeneration({ ...request, sessionId }, resumedAt))
      .catch((error) => {
        setAsked(false);
        throw error;
      });
  }

  return {
    open: stage.step('Workspace generation failed', async () => {
      const made = await generate();
      const { languageCode, apps } = conversation.snapshot();
      applyOnboardingLanguage(stage, made.languageCode ?? languageCode);
      const workspace = await collectWorkspace(made, apps);
      patch(conversation, { due: { is: 'look', workspace, madeAt: Date.now() } });
      stage.enter('reveal');
      haptics.success();
    }),
  };
}
