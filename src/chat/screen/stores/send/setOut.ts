import { newChatWithout, scopeStillThere } from '@/chat/composer/data/nextMessage';
import { changeNewChat } from '@/chat/composer/stores/nextMessage';
import { forgetOutgoing, noteOutgoing } from '@/chat/messages/stores/outbox';
import { untilUserChange } from '@/services/session/userChange';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { endTurn } from '../turn/endTurn';
import type { Turn } from '../turn/turn';
import { changeMessage, type Parcel } from './parcel';
import type { SendPreparation } from './sendPreparation';

/** Of a parcel, from the press of the button until its stream opens. */
export type Way = {
  parcel: Parcel;
  preparation: SendPreparation;
  /** Once its message shows in the conversation. */
  turn?: Turn;
  /** Its conversation is still on screen. */
  isHere: () => boolean;
  /** It was stopped, or its user has signed out. */
  isOver: () => boolean;
  /** From now on the composer is free for the next message. */
  depart: () => void;
  /** It won't go: everything is where it was before the press. */
  takeBack: () => void;
};

/** Notes the message on the device. A stop takes it back; when its conversation is left, it goes on. */
export function setOut(chat: ChatSession, parcel: Parcel): Way {
  const visit = visitOf(chat);
  const stay = untilUserChange();
  let hasDeparted = false;
  const way: Omit<Way, 'preparation'> = {
    parcel,
    isHere: () => visit === visitOf(chat),
    isOver: () => preparation.signal.aborted || stay.aborted,
    depart() {
      if (!hasDeparted) letDepart(chat, parcel);
      hasDeparted = true;
    },
    takeBack() {
      if (way.turn) endTurn(chat, 'withdrawn');
      parcel.giveBack();
    },
  };
  const preparation = chat.preparation.begin(parcel.message.attachments.length, {
    onStop: way.takeBack,
    onLeave() {
      way.depart();
      takeChoicesAlong(chat, parcel);
    },
  });
  // The answers to a questionnaire stay in its card until they have arrived.
  if (!parcel.answer) noteOutgoing(parcel.message);
  return Object.assign(way, { preparation });
}

/** With what its user hasn't taken out since they pressed the button. */
function letDepart(chat: ChatSession, parcel: Parcel) {
  const { message, scope } = parcel;
  const { id, attachments } = message;
  const changes = parcel.depart();
  parcel.scope = scopeStillThere(chat.scope.snapshot(), scope);
  if (message.newChat) {
    const { folderId } = message.newChat;
    // A folder that stands as a chip may have been taken out. One whose chats are listed has no chip, and stays.
    if (folderId === parcel.folderId && !chat.next.snapshot().newChat.folderId) parcel.folderId = null;
    changes.newChat = { ...message.newChat, scope: parcel.scope, folderId: parcel.folderId && folderId };
  }
  if ((changes.attachments ?? attachments).length === attachments.length)
    return changeMessage(parcel, changes);
  parcel.message = { ...message, ...changes };
  // The device keeps copies of its files.
  forgetOutgoing(id);
  noteOutgoing(parcel.message);
}

/** The new conversation is left before it has its chat, which gets what was chosen for it all the same. */
function takeChoicesAlong(chat: ChatSession, { message: { newChat } }: Parcel) {
  if (newChat && !chatIdOf(chat)) changeNewChat(chat.next, (now) => newChatWithout(now, newChat));
}
