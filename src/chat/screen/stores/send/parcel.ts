import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { messageIn } from '@/chat/composer/data/draft';
import {
  type Belongings,
  filesOfUser,
  NO_BELONGINGS,
  PLAIN_CHAT,
  type WaitingRecipe,
} from '@/chat/composer/data/nextMessage';
import type { HandedText } from '@/chat/composer/stores/chatDraft';
import { changeNewChat, lend } from '@/chat/composer/stores/nextMessage';
import { ALL_MEETINGS_SENTINEL, type Scope } from '@/chat/data/chatScope';
import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import {
  type AnsweredInterview,
  changeOutgoing,
  forgetOutgoing,
  markUnsent,
  type OutgoingMessage,
} from '@/chat/messages/stores/outbox';
import { withoutOutgoing } from '@/chat/screen/data/outgoingMessages';
import { hasTypedMeetingMention } from '@/chat/screen/data/turnRequest';
import { noteSentRecipe } from '@/recipes/stores/pendingRecipe';
import { randomUuid } from '@/services/device/system/randomUuid';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { replaceMeetings } from '../choices/scope';
import type { Selection } from '../choices/selection';
import { chatIdOf, folderForNewChat } from '../conversation/conversation';
import type { AnswerInTurn } from '../turn/turn';

/** A message on its way to its turn, with all that goes along: another chat may be on screen before it is there. */
export type Parcel = {
  message: OutgoingMessage;
  selection: Selection;
  scope: Scope;
  /** Where its chat is made, if it needs one. */
  folderId: string | null;
  /** The id of the chat that an earlier try may have made. */
  newChatId?: string;
  answer?: AnswerInTurn;
  /** Where it was packed, it shows no longer. Gives what has changed of the message, as by a file taken out. */
  depart: () => Partial<OutgoingMessage>;
  /** It won't go, and is again where it was packed. */
  giveBack: () => void;
};

/** Also on the device. */
export function changeMessage(parcel: Parcel, changes: Partial<OutgoingMessage>) {
  parcel.message = { ...parcel.message, ...changes };
  changeOutgoing(parcel.message.id, changes);
}

/** Packs what there is to send; null when there is nothing. */
export type Sender = (chat: ChatSession) => Parcel | null;

type Contents = Partial<OutgoingMessage> & Pick<OutgoingMessage, 'text'>;
type Others = Partial<Omit<Parcel, 'message'>> & Pick<Parcel, 'depart' | 'giveBack'>;

function pack(chat: ChatSession, contents: Contents, others: Others): Parcel {
  if (hasTypedMeetingMention(contents.text)) replaceMeetings(chat, [ALL_MEETINGS_SENTINEL]);
  const { isMinted, chatId } = chat.conversation.snapshot();
  const chosen = chat.selection.snapshot();
  const selection = contents.interview ? { ...chosen, aiMode: 'plan' as const } : chosen;
  const kind = contents.kind ?? (selection.isAgentMode ? 'agent' : 'harness');
  const past = withoutOutgoing(chat.messages.getMessages());
  // An agent's messages get their ids from the service.
  const makeId = (role: string) => (kind === 'agent' ? `temp-${role}-${Date.now()}` : randomUuid());
  return {
    selection,
    scope: chat.scope.snapshot(),
    folderId: folderForNewChat(chat),
    ...others,
    message: {
      id: makeId('user'),
      replyId: makeId('assistant'),
      chatId,
      isNewChat: isMinted || !chatId,
      typed: '',
      recipe: null,
      attachments: [],
      copies: [],
      files: [],
      isUploaded: false,
      skills: [],
      newChat: chatId ? undefined : { ...chat.next.snapshot().newChat },
      follows: kind === 'agent' ? past.findLast(({ role }) => role === 'user')?.id : undefined,
      ...contents,
      kind,
      createdAt: timeForNextMessage(past),
      status: 'sending',
    },
  };
}

/** What the composer holds beside the words. An agent takes neither a kind of work nor skills. */
function belongingsOf(chat: ChatSession): Belongings {
  const { attachments, recipe, preset, skills } = chat.next.snapshot();
  const isAgent = chat.selection.snapshot().isAgentMode;
  return { attachments, recipe, preset: isAgent ? null : preset, skills: isAgent ? [] : skills };
}

/** All that the composer holds. */
export const fromComposer: Sender = (chat) => {
  const belongings = belongingsOf(chat);
  const typed = messageIn(chat.next.snapshot().words);
  const textWith = (recipe: WaitingRecipe | null) =>
    recipe ? withAdditionalContext(recipe.prompt, typed.trim()) : typed.trim();
  const text = textWith(belongings.recipe);
  if (!text && belongings.attachments.length === 0) return null;

  const handed = chat.draft.handOver({ isKept: true });
  const lent = lend(chat.next, belongings);
  const earlier = findEarlierTry(chat, handed, belongings.attachments);
  const parcel = pack(
    chat,
    { ...belongings, text, typed, ...earlier?.ids },
    {
      newChatId: earlier?.chatId,
      depart() {
        // First: once the field is empty, what had to wait comes back with its own.
        const taken = lent.take();
        handed.depart();
        if (taken.recipe) noteSentRecipe(taken.recipe.metadata.id, taken.recipe.values);
        const { newChat } = chat.next.snapshot();
        if (chatIdOf(chat) && newChat.words && typed.includes(newChat.words))
          changeNewChat(chat.next, () => PLAIN_CHAT);
        return { ...taken, text: textWith(taken.recipe) };
      },
      giveBack() {
        forgetOutgoing(parcel.message.id);
        handed.giveBack();
        lent.giveBack();
      },
    },
  );
  return parcel;
};

/** Only a message that makes its chat on the way may have arrived in one that nobody here knows of. */
function findEarlierTry(chat: ChatSession, { earlier }: HandedText, attachments: { id: string }[]) {
  const isNew = !chatIdOf(chat) && !folderForNewChat(chat) && !chat.selection.snapshot().isAgentMode;
  const fileIds = attachments.map(({ id }) => id).join();
  if (!earlier?.chatId || !isNew || fileIds !== earlier.fileIds.join()) return undefined;
  return { chatId: earlier.chatId, ids: { id: earlier.id, replyId: earlier.replyId } };
}

const withAdditionalContext = (prompt: string, typed: string) =>
  typed ? `${prompt}\n\n---\n${chatText('prompt.additionalContext')}\n${typed}` : prompt;

type TextOptions = {
  /** Uploaded already: those of a message that is sent again. */
  files?: MessageAttachment[];
  interview?: AnsweredInterview;
  /** What it takes along in place of all that its user has put into the composer. */
  chosen?: Partial<Belongings>;
};

/**
 * A text that the user has chosen instead of typing it. It takes their files along, but neither what they are
 * writing, with what belongs to that, nor a recipe that waits.
 */
export const fromText =
  (text: string, { files = [], interview, chosen }: TextOptions = {}): Sender =>
  (chat) => {
    const attachments = filesOfUser(chat.next.snapshot());
    const isAlone = chosen || chat.draft.hasText();
    const belongings = isAlone ? NO_BELONGINGS : { ...belongingsOf(chat), attachments, recipe: null };
    if (!text && belongings.attachments.length + files.length === 0) return null;

    const typed = interview || chat.draft.hasText() ? '' : text;
    const lent = lend(chat.next, belongings);
    const parcel = pack(
      chat,
      { ...belongings, text, typed, files, interview },
      {
        depart: () => ({ ...lent.take(), ...chosen }),
        giveBack() {
          forgetOutgoing(parcel.message.id);
          if (typed) chat.draft.putBack(typed);
          lent.giveBack();
        },
      },
    );
    return parcel;
  };

/** What was written for a run that has ended without it. Its writer takes it back himself. */
export const fromFollowUps =
  (text: string): Sender =>
  (chat) => {
    const parcel = pack(
      chat,
      { text, typed: text },
      {
        depart: () => ({}),
        giveBack: () => forgetOutgoing(parcel.message.id),
      },
    );
    return parcel;
  };

/** Another try for a message that the service never got, from where it stands in its chat. */
export const again =
  (message: OutgoingMessage): Sender =>
  (chat) =>
    pack(chat, message, {
      depart: () => ({}),
      giveBack: () => markUnsent(message.id, { failure: message.failure }),
    });

export type AnswerParcel = AnswerInTurn & {
  text: string;
  files: MessageAttachment[];
  userId: string;
  assistantId: string;
};

/** The answers to parked questions, which stay in their card until they have arrived. */
export const withAnswers =
  ({ text, files, userId: id, assistantId: replyId, ...answer }: AnswerParcel): Sender =>
  (chat) =>
    pack(chat, { id, replyId, kind: 'harness', text, files }, { answer, depart: () => ({}), giveBack() {} });
