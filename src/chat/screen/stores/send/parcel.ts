import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { textToSend } from '@/chat/composer/data/draft';
import {
  type Belongings,
  type ChosenRecipe,
  DEFAULT_NEW_CHAT,
  filesOfUser,
  NO_BELONGINGS,
} from '@/chat/composer/data/nextMessage';
import type { TextBeingSent } from '@/chat/composer/stores/chatDraft';
import { changeNewChat, removeBelongings } from '@/chat/composer/stores/nextMessage';
import { ALL_MEETINGS_SENTINEL, type Scope } from '@/chat/data/chatScope';
import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import { containsPasted } from '@/chat/messages/data/othersTexts';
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
import { chatIdOf, folderForNewChat, storedChatIdOf } from '../conversation/conversation';
import type { AnswerInTurn } from '../turn/turn';

/** A message with a copy of its settings, as the user may open another chat before it is sent. */
export type Parcel = {
  message: OutgoingMessage;
  selection: Selection;
  scope: Scope;
  /** The folder for the message's chat, if that is new. */
  folderId: string | null;
  /** The chat that an earlier attempt may have created. */
  newChatId?: string;
  answer?: AnswerInTurn;
  /** Whether the app sends it without a press, so the list stays where the user is reading. */
  isAutomatic?: boolean;
  /** Returns changes to the message, such as its files without those that the user has removed since sending. */
  takeFromComposer: () => Partial<OutgoingMessage>;
  /** Puts an unsent message back where it came from. */
  putBack: () => void;
};

export function changeMessage(parcel: Parcel, changes: Partial<OutgoingMessage>) {
  parcel.message = { ...parcel.message, ...changes };
  changeOutgoing(parcel.message.id, changes);
}

/** Returns null if there is nothing to send. */
export type Packer = (chat: ChatSession) => Parcel | null;

/** What differs between messages. `pack` adds the rest. */
type Contents = Partial<OutgoingMessage> & Pick<OutgoingMessage, 'text'>;
type ParcelOptions = Partial<Omit<Parcel, 'message'>> & Pick<Parcel, 'takeFromComposer' | 'putBack'>;

function pack(chat: ChatSession, contents: Contents, options: ParcelOptions): Parcel {
  if (hasTypedMeetingMention(contents.text)) replaceMeetings(chat, [ALL_MEETINGS_SENTINEL]);
  const { isChatUnconfirmed, chatId } = chat.conversation.snapshot();
  const chosen = chat.selection.snapshot();
  // Answers to the questions before a plan are sent in plan mode.
  const selection = contents.interview ? { ...chosen, aiMode: 'plan' as const } : chosen;
  const kind = contents.kind ?? (selection.isAgentMode ? 'agent' : 'harness');
  const past = withoutOutgoing(chat.messages.getMessages());
  // Temporary ids for an agent's messages: the service assigns their own.
  const makeId = (role: string) => (kind === 'agent' ? `temp-${role}-${Date.now()}` : randomUuid());
  return {
    selection,
    scope: chat.scope.snapshot(),
    folderId: folderForNewChat(chat),
    ...options,
    message: {
      id: makeId('user'),
      replyId: makeId('assistant'),
      // An agent's message can't create a chat with an id that the app has chosen. So `createChatFor` creates another.
      chatId: kind === 'agent' ? storedChatIdOf(chat) : chatId,
      isNewChat: isChatUnconfirmed || !chatId,
      typed: '',
      recipe: null,
      // `files` are uploaded already, and `attachments` later. `copies` are on the device.
      attachments: [],
      copies: [],
      files: [],
      isUploaded: false,
      skills: [],
      newChat: chatId ? undefined : { ...chat.next.snapshot().newChat },
      // The service gives an agent's message another id. So it is recognized by its text and the message before it.
      follows: kind === 'agent' ? past.findLast(({ role }) => role === 'user')?.id : undefined,
      isTyped: isTyped(contents),
      ...contents,
      kind,
      createdAt: timeForNextMessage(past),
      status: 'sending',
    },
  };
}

/** Undefined if only the texts in a recipe's fields can tell, which `othersTexts` reads. */
function isTyped({ text, typed, recipe }: Contents): boolean | undefined {
  if (containsPasted(recipe ? (typed ?? '') : text)) return false;
  return recipe ? undefined : true;
}

/** An agent accepts neither a preset nor skills. */
function belongingsOf(chat: ChatSession): Belongings {
  const { attachments, recipe, preset, skills } = chat.next.snapshot();
  const isAgent = chat.selection.snapshot().isAgentMode;
  return { attachments, recipe, preset: isAgent ? null : preset, skills: isAgent ? [] : skills };
}

export const packComposer: Packer = (chat) => {
  const belongings = belongingsOf(chat);
  const typed = textToSend(chat.next.snapshot());
  const textWith = (recipe: ChosenRecipe | null) =>
    recipe ? withAdditionalContext(recipe.prompt, typed.trim()) : typed.trim();
  const text = textWith(belongings.recipe);
  if (!text && belongings.attachments.length === 0) return null;

  // `isStoredElsewhere`: the outbox stores the text, so the draft needn't.
  const sent = chat.draft.beginSending({ isStoredElsewhere: true, belongings });
  const earlier = findEarlierTry(chat, sent, belongings.attachments);
  const parcel = pack(
    chat,
    { ...belongings, text, typed, ...earlier?.ids },
    {
      newChatId: earlier?.chatId,
      takeFromComposer() {
        const taken = sent.removeFromField();
        if (taken.recipe) noteSentRecipe(taken.recipe.metadata.id, taken.recipe.values);
        const { newChat } = chat.next.snapshot();
        // This text was begun in a new conversation, but is sent here. So reset the choices for a new chat.
        if (chatIdOf(chat) && newChat.words && typed.includes(newChat.words))
          changeNewChat(chat.next, () => DEFAULT_NEW_CHAT);
        return { ...taken, text: textWith(taken.recipe) };
      },
      putBack() {
        forgetOutgoing(parcel.message.id);
        sent.returnToField();
      },
    },
  );
  return parcel;
};

/**
 * Finds the ids of an earlier attempt, so that the service stores the message only once. Only needed if the app has
 * chosen the chat's id, as this device may not know that chat.
 */
function findEarlierTry(chat: ChatSession, { earlier }: TextBeingSent, attachments: { id: string }[]) {
  const isNew = !chatIdOf(chat) && !folderForNewChat(chat) && !chat.selection.snapshot().isAgentMode;
  const fileIds = attachments.map(({ id }) => id).join();
  if (!earlier?.chatId || !isNew || fileIds !== earlier.fileIds.join()) return undefined;
  return { chatId: earlier.chatId, ids: { id: earlier.id, replyId: earlier.replyId } };
}

const withAdditionalContext = (prompt: string, typed: string) =>
  typed ? `${prompt}\n\n---\n${chatText('prompt.additionalContext')}\n${typed}` : prompt;

type TextOptions = {
  /** Files that are uploaded already. */
  files?: MessageAttachment[];
  interview?: AnsweredInterview;
  /** Sent instead of the composer's files, preset and skills. */
  chosen?: Partial<Belongings>;
};

/**
 * Packs a chosen text, such as a suggestion, with the composer's files, preset and skills, unless the user is writing
 * there. A recipe stays, with its own files.
 */
export const packText =
  (text: string, { files = [], interview, chosen }: TextOptions = {}): Packer =>
  (chat) => {
    const attachments = filesOfUser(chat.next.snapshot());
    const isSentAlone = chosen || chat.draft.hasText();
    const belongings = isSentAlone ? NO_BELONGINGS : { ...belongingsOf(chat), attachments, recipe: null };
    if (!text && belongings.attachments.length + files.length === 0) return null;

    // This text returns to the composer if sending fails, unless the user is writing there. Answers to an interview
    // stay on their card.
    const typed = interview || chat.draft.hasText() ? '' : text;
    removeBelongings(chat.next, belongings);
    const parcel = pack(
      chat,
      // With `chosen`, an earlier message is sent again.
      { ...belongings, ...chosen, text, typed, files, interview, ...(chosen && { isTyped: undefined }) },
      {
        takeFromComposer: () => ({}),
        putBack() {
          forgetOutgoing(parcel.message.id);
          chat.draft.putBack(typed, belongings);
        },
      },
    );
    return parcel;
  };

/**
 * Packs follow-up messages that the last run didn't accept. If sending fails, `followUps` returns them to the composer.
 */
export const fromFollowUps =
  (text: string): Packer =>
  (chat) => {
    const parcel = pack(
      chat,
      { text, typed: text },
      {
        isAutomatic: true,
        takeFromComposer: () => ({}),
        putBack: () => forgetOutgoing(parcel.message.id),
      },
    );
    return parcel;
  };

export const fromUnsent =
  (message: OutgoingMessage): Packer =>
  (chat) =>
    pack(chat, message, {
      takeFromComposer: () => ({}),
      putBack: () => markUnsent(message.id, { failure: message.failure }),
    });

/** Packs the answers to "parked" questions, whose run has ended. Their card keeps them until the service has them. */
export const packAnswers = (chat: ChatSession, text: string, files: MessageAttachment[]): Parcel =>
  pack(chat, { kind: 'harness', text, files }, { takeFromComposer: () => ({}), putBack() {} });
