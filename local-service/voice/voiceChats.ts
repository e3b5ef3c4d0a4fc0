// Saves the conversations of simulated voice calls in the user's chats.

import { type Fields, readList, readText } from '../core/read';
import { oncePerService } from '../core/service';
import { conversations } from '../records/conversations';

/**
 * `store` looks for `key` only within the given chat, so a key has to be unique there.
 */
export type SpokenTurn = { key: string; role: 'user' | 'model'; transcript: string; startedAt?: string };

export const voiceChats = oncePerService((service) => {
  const { chats, messages, requireChat, requireFolder, moveChat, addMessage } = conversations(service);

  return {
    findOrCreate(user_id: string, { chatId, folderId, ...scope }: Fields, title?: string) {
      // An existing chat is returned as it is: the folder, the selections and the title are
      // ignored.
      if (chatId) return { chat: requireChat(user_id, chatId), created: false };
      // This comes before the insert, so that if the check throws, no chat has been created.
      if (folderId) requireFolder(user_id, folderId);
      // Stores null for a selection that `readList` reads as empty, and otherwise the value
      // itself, not the list that was read.
      const nullIfEmpty = (list: unknown) => (readList(list).length > 0 ? list : null);
      const chat = chats.insert({
        user_id,
        ...(title && { title }),
        selected_projects: nullIfEmpty(scope.selectedProjects),
        selected_meetings: nullIfEmpty(scope.selectedMeetings),
        selected_meeting_people: nullIfEmpty(scope.selectedMeetingPeople),
      });
      if (folderId) moveChat(chat, readText(folderId));
      return { chat, created: true };
    },

    /** Stores a turn as a message. If the turn with this `key` is stored already, returns its message. */
    store(
      chat: { id: string; user_id: string },
      { key, role, transcript, startedAt }: SpokenTurn,
      modelName: string,
    ) {
      // The first version of a turn wins: a second call with the same key returns the stored
      // message, even if its transcript differs. The same key in another chat gets its own
      // message.
      return (
        messages.find((row) => row.chat_id === chat.id && row.voice_metadata?.liveTurnKey === key) ??
        addMessage(chat, {
          role: role === 'model' ? 'assistant' : 'user',
          content: transcript,
          model_used: role === 'model' ? modelName : null,
          voice_metadata: { v: 1, kind: 'speech', liveTurnKey: key },
          ...(startedAt && { created_at: startedAt }),
        })
      );
    },
  };
});
