// Simulates the routes that create, change and delete chats, and the one that reports a message. The app lists and
// reads chats directly from the tables.

import type { FastifyRequest } from 'fastify';
import { titleFor } from '../../assistant/scenes';
import { typedTextOf } from '../../assistant/turns';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { conversations, NEW_CHAT_TITLE } from '../../records/conversations';

/**
 * The columns that the settings route may change. Title and folder are missing, because they have
 * routes of their own, and so is the owner.
 */
const SETTINGS = [
  'model_id',
  'selection_type',
  'ai_mode',
  'selected_projects',
  'selected_meetings',
  'selected_meeting_people',
];

type ChatRoute = { Params: { id: string } };

const chatArea: Area = (app, service) => {
  const { chats, messages, requireChat, requireFolder, lastMessage, moveChat } = conversations(service);

  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;
  // Checks the session and then the ownership, so the routes below work on a chat of the sender.
  const requestedChat = async (request: FastifyRequest<ChatRoute>) =>
    requireChat(await userIdOf(request), request.params.id);

  app.post('/api/chats', async (request, reply) => {
    const user_id = await userIdOf(request);
    const { title, folder_id } = readFields(request.body);
    // Looked up before the chat is inserted, so that a refused folder leaves no chat behind. An
    // empty or null id means no folder.
    const folder = folder_id ? requireFolder(user_id, folder_id) : null;
    // A blank title becomes the standard one, and a folder without contexts gives null, not an
    // empty list.
    const chat = chats.insert({
      user_id,
      title: readText(title).trim() || NEW_CHAT_TITLE,
      // The database calls contexts "projects".
      selected_projects: folder?.default_contexts.length ? folder.default_contexts : null,
    });
    // The chat enters its folder through `moveChat`, which also keeps the table of chats in
    // folders in step.
    return reply.code(201).send({ chat: folder ? moveChat(chat, folder.id) : chat });
  });

  app.patch<ChatRoute>('/api/chats/:id', async (request) => {
    const chat = await requestedChat(request);
    const { folder_id } = readFields(request.body);
    // Undefined means that the field is missing, which is an error, while null is a valid wish to
    // leave the folder.
    if (folder_id === undefined) throw new ServiceError(400, 'INVALID_FIELD', 'Only the folder changes here');
    return { chat: moveChat(chat, readText(folder_id) || null) };
  });

  app.delete<ChatRoute>('/api/chats/:id', async (request) => {
    const chat = await requestedChat(request);
    // Removes the chat from the table of chats in folders.
    moveChat(chat, null);
    // The messages go along with the chat, so that none remain that belong to no chat.
    messages.remove(({ chat_id }) => chat_id === chat.id);
    chats.remove(({ id }) => id === chat.id);
    return { id: chat.id };
  });

  app.post<ChatRoute>('/api/chats/:id/title', async (request) => {
    const chat = await requestedChat(request);
    // The text in the request comes first, because the message may not be stored yet. Otherwise
    // the last message of the user serves.
    const messageText =
      readText(readFields(request.body).userMessage) || lastMessage(chat.id, 'user')?.content;
    const title = titleFor(typedTextOf(messageText ?? ''));
    // If no title can be made, the chat keeps its present one, and the answer holds the empty
    // result.
    if (title) chats.update(({ id }) => id === chat.id, { title });
    return { title };
  });

  app.patch<ChatRoute>('/api/chats/:id/settings', async (request) => {
    const chat = await requestedChat(request);
    const settings = chats.readColumns(request.body);
    // One refused column stops the whole request before the update: `ai_mode` together with
    // `user_id` changes neither.
    const refused = Object.keys(settings).find((column) => !SETTINGS.includes(column));
    if (refused) throw new ServiceError(400, 'INVALID_FIELD', `${refused} is no setting of a chat`);
    const [changed] = chats.update(({ id }) => id === chat.id, settings);
    return { chat: changed };
  });

  app.post('/api/chat/report', async (request) => {
    const { message_id, chat_id, reason } = readFields(request.body);
    const chat = requireChat(await userIdOf(request), chat_id);
    const message = messages.find(({ id }) => id === message_id);
    // An unknown message has no `chat_id` and fails the comparison just like a message from
    // another chat.
    if (message?.chat_id !== chat.id || !readText(reason)) {
      throw new ServiceError(400, 'INVALID_REPORT', 'A report names a message of the chat and a reason');
    }
    return { ok: true };
  });
};

export default chatArea;
