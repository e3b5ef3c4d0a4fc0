import { newChatWithout, scopeStillIn } from '@/chat/composer/data/nextMessage';
import { changeNewChat } from '@/chat/composer/stores/nextMessage';
import { addOutgoing, forgetOutgoing } from '@/chat/messages/stores/outbox';
import { untilUserChange } from '@/services/session/userChange';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { endTurn } from '../turn/endTurn';
import type { Turn } from '../turn/turn';
import { changeMessage, type Parcel } from './parcel';
import type { SendPreparation } from './sendPreparation';

/** One attempt to send a parcel (a message with its settings), until its stream opens. */
export type SendAttempt = {
  parcel: Parcel;
  preparation: SendPreparation;
  /** Set once the message shows in the conversation. */
  turn?: Turn;
  isConversationOpen: () => boolean;
  /** Whether the user has stopped the attempt or signed out. */
  isOver: () => boolean;
  /** Takes the message out of the composer, once, to make room for the next one. */
  freeComposer: () => void;
  /** Puts the message back where it was. */
  withdraw: () => void;
};

/** Also stores the message in the outbox. A stop takes it back. If the user only leaves, it is still sent. */
export function beginAttempt(chat: ChatSession, parcel: Parcel): SendAttempt {
  const visit = visitOf(chat);
  const userChange = untilUserChange();
  let isComposerFree = false;
  const attempt: Omit<SendAttempt, 'preparation'> = {
    parcel,
    isConversationOpen: () => visit === visitOf(chat),
    isOver: () => preparation.signal.aborted || userChange.aborted,
    freeComposer() {
      if (!isComposerFree) finalizeMessage(chat, parcel);
      isComposerFree = true;
    },
    withdraw() {
      if (attempt.turn) endTurn(chat, 'withdrawn');
      parcel.putBack();
    },
  };
  const preparation = chat.preparation.begin(parcel.message.attachments.length, {
    onStop: attempt.withdraw,
    onLeave() {
      attempt.freeComposer();
      clearSentChoices(chat, parcel);
    },
  });
  // A questionnaire's card keeps its answers until the service has them.
  if (!parcel.answer) addOutgoing(parcel.message);
  return Object.assign(attempt, { preparation });
}

/** Leaves out what the user has removed from the composer since pressing send. */
function finalizeMessage(chat: ChatSession, parcel: Parcel) {
  const { message, scope } = parcel;
  const { id, attachments } = message;
  const changes = parcel.takeFromComposer();
  parcel.scope = scopeStillIn(chat.scope.snapshot(), scope);
  if (message.newChat) {
    const { folderId: chosenFolderId } = message.newChat;
    // The user may have chosen a folder for the chat (`chosenFolderId`). If they have removed its chip since, the chat
    // is created without one.
    if (chosenFolderId === parcel.folderId && !chat.next.snapshot().newChat.folderId) parcel.folderId = null;
    changes.newChat = {
      ...message.newChat,
      scope: parcel.scope,
      folderId: parcel.folderId && chosenFolderId,
    };
  }
  // If files were removed, the message is stored anew: the outbox finds a file's copy by its position in the list.
  if ((changes.attachments ?? attachments).length === attachments.length)
    return changeMessage(parcel, changes);
  parcel.message = { ...message, ...changes };
  forgetOutgoing(id);
  addOutgoing(parcel.message);
}

/** Resets the scope and folder that are sent with a new conversation's message. */
function clearSentChoices(chat: ChatSession, { message: { newChat } }: Parcel) {
  if (newChat && !chatIdOf(chat)) changeNewChat(chat.next, (now) => newChatWithout(now, newChat));
}
