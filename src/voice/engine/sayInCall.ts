import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { writtenField } from '@/ui/controls/typing';
import type { LiveVoiceController } from './liveVoice';

/** What stands in a field goes to the call. Until it has departed, the field shows it. */
export async function sayInCall({ sendText }: LiveVoiceController, field: ChatDraftStore) {
  const { text, depart, giveBack } = field.handOver();
  // Whoever sends has written, though the field still shows it: they hear at once why it comes back.
  writtenField.set(null);
  const hasDeparted = await sendText(text.trim());
  if (hasDeparted) depart();
  else giveBack();
  return hasDeparted;
}
