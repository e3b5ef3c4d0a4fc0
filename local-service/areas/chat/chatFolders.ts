// Simulates the routes for chat folders, and for the contexts that new chats in a folder start with.

import type { FastifyRequest } from 'fastify';
import { allowsEmptyJson } from '../../core/bodies';
import { readFields, readList, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { conversations, type Folder } from '../../records/conversations';

type FolderRoute = { Params: { id: string } };

const chatFolders: Area = (app, service) => {
  const { chats, folders, requireFolder, moveChat } = conversations(service);

  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;
  // The routes with an id in their path get the folder through this helper. It checks the session
  // first and then the ownership, so they don't touch another user's folder.
  const requestedFolder = async (request: FastifyRequest<FolderRoute>) =>
    requireFolder(await userIdOf(request), request.params.id);

  // The chats of a folder are found by their `folder_id`. The count in `describe` is computed from
  // them each time, so there is no stored number to keep up to date.
  const chatsIn = ({ id }: Folder) => chats.rows(({ folder_id }) => folder_id === id);
  const describe = (folder: Folder) => ({
    id: folder.id,
    name: folder.name,
    chat_count: chatsIn(folder).length,
    default_context_count: folder.default_contexts.length,
  });

  // Trims before it measures, so ` Trips ` becomes `Trips`, and a name of spaces is refused as
  // empty. 60 characters pass, 61 don't.
  const readName = (body: unknown) => {
    const name = readText(readFields(body).name).trim();
    if (name && name.length <= 60) return name;
    throw new ServiceError(400, 'INVALID_NAME', 'The name of a folder has 1 to 60 characters');
  };

  app.get('/api/chat-folders', async (request) => {
    const userId = await userIdOf(request);
    return { folders: folders.rows(({ user_id }) => user_id === userId).map(describe) };
  });

  app.post('/api/chat-folders', async (request, reply) => {
    // The user id is awaited before the name is read, so a request without a session fails for
    // that reason even if its name is invalid too.
    const folder = folders.insert({ user_id: await userIdOf(request), name: readName(request.body) });
    return reply.code(201).send(describe(folder));
  });

  app.patch<FolderRoute>('/api/chat-folders/:id', async (request) => {
    const folder = await requestedFolder(request);
    // `update` returns the changed rows. The id matches one folder, so the first row is the
    // answer.
    return folders.update(({ id }) => id === folder.id, { name: readName(request.body) }).map(describe)[0];
  });

  app.delete<FolderRoute>('/api/chat-folders/:id', allowsEmptyJson, async (request) => {
    const folder = await requestedFolder(request);
    // The chats outlive their folder. They are moved out while it still exists, so that none is
    // left pointing to a removed folder.
    for (const chat of chatsIn(folder)) moveChat(chat, null);
    folders.remove(({ id }) => id === folder.id);
    return { id: folder.id };
  });

  app.get<FolderRoute>('/api/chat-folders/:id/defaults', async (request) => {
    const { id, default_contexts } = await requestedFolder(request);
    return { folder_id: id, default_contexts };
  });

  app.patch<FolderRoute>('/api/chat-folders/:id/defaults', async (request) => {
    const folder = await requestedFolder(request);
    const default_contexts = readList(readFields(request.body).default_contexts);
    // The sent list replaces the former one as a whole. Nothing is merged, so an empty list clears
    // the defaults.
    folders.update(({ id }) => id === folder.id, { default_contexts });
    return { folder_id: folder.id, default_contexts };
  });
};

export default chatFolders;
