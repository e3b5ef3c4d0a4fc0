import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import type { LiveVoiceController } from './liveVoice';

/** What stands in a field goes to the call. Until it has left, the field shows it. */
export async function sayInCall({ sendText }: LiveVoiceController, field: ChatDraftStore) {
  const { text, leave, giveBack } = field.handOver();
  const hasLeft = await sendText(text.trim());
  if (hasLeft) leave();
  else giveBack();
  return hasLeft;
}
