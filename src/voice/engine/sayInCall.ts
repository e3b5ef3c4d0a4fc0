import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { writtenField } from '@/ui/controls/typing';
import type { LiveVoiceController } from './liveVoice';

/** Sends the field's text to the call. The field goes on showing it until that is done. */
export async function sayInCall({ sendText }: LiveVoiceController, field: ChatDraftStore) {
  const { text, removeFromField, returnToField } = field.beginSending();
  // Whoever sends has written, though the field still shows it: they hear at once why it comes back.
  writtenField.set(null);
  const isSent = await sendText(text.trim());
  if (isSent) removeFromField();
  else returnToField();
  return isSent;
}
