// Chats, with their messages and folders.

import { randomUUID } from 'node:crypto';
import type { Fields } from '../core/read';
import { ServiceError } from '../core/ServiceError';
import { oncePerService } from '../core/service';
import { now } from '../core/time';

/**
 * Four tables hold the chats, messages, folders and the links between chats and folders, and each
 * row carries its owner's user id. A chat's folder is recorded twice, in its `folder_id` and as a
 * row of `chat_folders`, and `moveChat` changes both together. `addMessage` takes the owner from
 * the chat it is given and doesn't check the user itself, so a chat id from a request should first
 * go through `requireChat`.
 */
export const NEW_CHAT_TITLE = 'New Chat';

const newChat = () => ({
  id: randomUUID() as string,
  user_id: '',
  title: NEW_CHAT_TITLE,
  is_starred: false,
  folder_id: null as string | null,
  model_id: null as string | null,
  /** "mode" if the user has chosen a kind of reply (`ai_mode`), and "exact_model" if a model (`model_id`). */
  selection_type: 'mode',
  ai_mode: null as string | null,
  selected_projects: null as unknown,
  selected_meetings: null as unknown,
  selected_meeting_people: null as unknown,
  created_at: now(),
  updated_at: now(),
});
export type Chat = ReturnType<typeof newChat>;

const newMessage = () => ({
  id: randomUUID() as string,
  chat_id: '',
  user_id: '',
  role: 'user',
  content: '',
  model_used: null as string | null,
  attachments: null as unknown,
  voice_metadata: null as Fields | null,
  recipe_metadata: null as Fields | null,
  harness_metadata: null as Fields | null,
  created_at: now(),
});
export type Message = ReturnType<typeof newMessage>;

const newFolder = () => ({
  id: randomUUID() as string,
  user_id: '',
  name: '',
  /** The contexts of each new chat in this folder. */
  default_contexts: [] as unknown[],
  created_at: now(),
});
export type Folder = ReturnType<typeof newFolder>;

export const conversations = oncePerService(({ tables }) => {
  const owner = 'user_id';
  const references = [{ column: 'chat_id' as const, table: 'chats' }];
  // `folder_id` has to agree with the chat's row in `chat_folders`, so `moveChat` sets it rather
  // than a plain edit of the chat.
  const chats = tables.add({ name: 'chats', owner, newRow: newChat, readOnly: ['folder_id'] });
  const messages = tables.add({ name: 'messages', owner, newRow: newMessage, references });
  const folders = tables.add({ name: 'folders', owner, newRow: newFolder });
  /** The app reads this table together with the chats. */
  const chatsInFolders = tables.add({
    name: 'chat_folders',
    owner,
    newRow: () => ({ chat_id: '', folder_id: '', user_id: '' }),
    unique: [['chat_id']],
    references,
  });

  const requireFolder = (userId: string, folderId: unknown) => {
    // The owner is part of the search, so another user's folder gives the same error as one that
    // doesn't exist.
    const folder = folders.find(({ id, user_id }) => id === folderId && user_id === userId);
    if (!folder) throw new ServiceError(404, 'FOLDER_NOT_FOUND', 'There is no such folder');
    return folder;
  };

  return {
    chats,
    messages,
    folders,

    requireFolder,
    // The id may be an unchecked value from a request: anything but a string equals no id, and so
    // ends in the 404.
    requireChat(userId: string, chatId: unknown) {
      const chat = chats.find(({ id, user_id }) => id === chatId && user_id === userId);
      if (!chat) throw new ServiceError(404, 'CHAT_NOT_FOUND', 'There is no such chat');
      return chat;
    },

    // Takes the last match in the order in which `rows` returns them, without comparing
    // `created_at`. The result is undefined if the chat has no message with this role.
    lastMessage: (chatId: string, role: 'user' | 'assistant') =>
      messages.rows((message) => message.chat_id === chatId && message.role === role).at(-1),

    /** Also gives the chat the time of the message, by which the list of chats is sorted. */
    addMessage(chat: Pick<Chat, 'id' | 'user_id'>, message: Partial<Message>) {
      // The chat's id and owner come after the spread, so values for them in `message` can't put
      // the row into another chat.
      const row = messages.insert({ ...message, chat_id: chat.id, user_id: chat.user_id });
      // Uses the time of the row instead of a second `now()`, so that the chat and its latest
      // message agree exactly.
      chats.update(({ id }) => id === chat.id, { updated_at: row.created_at });
      return row;
    },

    /** If `folderId` is null, the chat only leaves its current folder. */
    moveChat({ id: chat_id, user_id }: Pick<Chat, 'id' | 'user_id'>, folderId: string | null) {
      // The folder is checked before anything changes, so an unknown one throws while the chat is
      // still in its old folder.
      const folder_id = folderId && requireFolder(user_id, folderId).id;
      chatsInFolders.remove((entry) => entry.chat_id === chat_id);
      if (folder_id) chatsInFolders.insert({ chat_id, folder_id, user_id });
      const [moved] = chats.update(({ id }) => id === chat_id, { folder_id });
      return moved;
    },
  };
});
