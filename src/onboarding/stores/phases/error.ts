import { patch } from '@/services/watchStores';
import type { OnboardingFlow } from '../flow';

export const createErrorPhase = ({ conversation, enter }: OnboardingFlow, endCall: () => Promise<void>) => ({
  /** Ends the call, because the error screen has no button to mute the microphone. */
  open: () => void endCall(),

  tryAgain: () => enter(conversation.snapshot().due.is === 'workspace' ? 'generating' : 'language'),

  /** Lets the user say more before a workspace is made. */
  backToConversation() {
    patch(conversation, { due: { is: 'words' } });
    enter(conversation.snapshot().heldBy);
  },
});
