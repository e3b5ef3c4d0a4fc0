import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { fieldBeingEdited } from '@/ui/controls/typing';
import type { LiveVoiceController } from './liveVoice';

/** Sends the field's text to the call. The field shows the text until it is sent. */
export async function sayInCall({ sendText }: LiveVoiceController, field: ChatDraftStore) {
  const { text, removeFromField, returnToField } = field.beginSending();
  // The user has finished writing, although the field still contains the text. Otherwise an alert about a failure would
  // wait.
  fieldBeingEdited.set(null);
  const isSent = await sendText(text.trim());
  if (isSent) removeFromField();
  else returnToField();
  return isSent;
}
