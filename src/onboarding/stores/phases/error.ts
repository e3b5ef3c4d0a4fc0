import { patch } from '@/services/watchStores';
import type { Stage } from '../stage';

export const createErrorPhase = ({ conversation, enter }: Stage, endCall: () => Promise<void>) => ({
  /** It has no control that would turn the microphone off. */
  open: () => void endCall(),

  tryAgain: () => enter(conversation.snapshot().due.is === 'workspace' ? 'generating' : 'language'),

  /** The user has more to say before a workspace is made. */
  backToConversation() {
    patch(conversation, { due: { is: 'words' } });
    enter(conversation.snapshot().heldBy);
  },
});
