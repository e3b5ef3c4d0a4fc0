import { hasNoBelongings } from '@/chat/composer/data/nextMessage';
import type { ChatSession } from '../chatSession';
import { runAcceptingMessages } from '../turn/followUps';
import { packComposer, packText } from './parcel';
import { sendTurn } from './sendTurn';

/**
 * Sends the given text, or the composer's content. A plain text goes to the run that is working, if there is one.
 * Anything else starts a new turn, unless one is running. Returns true if a turn has started.
 */
export async function say(chat: ChatSession, given?: string): Promise<boolean> {
  const run = runAcceptingMessages(chat);
  // What the user has chosen for the composer's text, such as a preset, can't go with it to the run.
  const isPlain =
    !chat.selection.snapshot().isAgentMode && (given !== undefined || hasNoBelongings(chat.next.snapshot()));
  if (!run || !isPlain) return sendTurn(chat, given === undefined ? packComposer : packText(given));

  if (given !== undefined) void chat.followUps.send(run, given);
  else if (chat.draft.hasText()) {
    const sentText = chat.draft.beginSending({ isStoredElsewhere: true });
    void chat.followUps.send(run, sentText.text);
    sentText.removeFromField();
  }
  return false;
}
