import { noteOutgoing } from '@/chat/messages/stores/outbox';
import { untilUserChange } from '@/services/session/userChange';
import type { ChatSession } from '../chatSession';
import { visitOf } from '../conversation/conversation';
import { endTurn } from '../turn/endTurn';
import type { Turn } from '../turn/turn';
import type { Parcel } from './parcel';
import type { SendPreparation } from './sendPreparation';
import { letDepart, takeChoicesAlong } from './sendSteps';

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
