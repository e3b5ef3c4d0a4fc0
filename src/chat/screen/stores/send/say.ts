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
  const { attachments, recipe } = chat.next.snapshot();
  const isPlain = attachments.length === 0 && !recipe && !chat.selection.snapshot().isAgentMode;
  if (!run || !isPlain) return sendTurn(chat, given === undefined ? packComposer : packText(given));

  if (given !== undefined) void chat.followUps.send(run, given);
  else if (chat.draft.hasText()) {
    const sentText = chat.draft.beginSending({ isStoredElsewhere: true });
    void chat.followUps.send(run, sentText.text);
    sentText.removeFromField();
  }
  return false;
}
