// Simulates the routes for files that require the user's session, and for replacing expired links.

import type { FastifyRequest } from 'fastify';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { conversations } from '../../records/conversations';
import { files, originOf, protectedLink, sendFile } from '../../records/files';
import { projects } from '../../records/projects';

type ChatRoute = { Params: { chatId: string }; Querystring: Record<string, string | undefined> };

const privateMedia: Area = (app, service) => {
  const { senders } = service;

  const requireOwner = async (request: FastifyRequest<ChatRoute>) => {
    const { account } = await senders.requireSession(request);
    conversations(service).requireChat(account.id, request.params.chatId);
    return account;
  };

  /** Refuses older versions of the app, which don't send this capability. */
  const requireCapability = ({ headers }: FastifyRequest) => {
    if (!String(headers['x-marrowtide-client-caps']).includes('gated-media-v1')) {
      throw new ServiceError(403, 'CLIENT_TOO_OLD', 'This client can’t show protected media');
    }
  };

  app.get<ChatRoute>('/api/chats/:chatId/attachment', async (request, reply) => {
    const account = await requireOwner(request);
    const { path = '' } = request.query;
    const file = files(service).require(account.id, objectPath(path));
    // If the old link required a session, the new one must require it too.
    if (path.includes('/api/attachments/file?'))
      return reply.redirect(protectedLink(originOf(request), file));
    return reply.redirect(await files(service).link(originOf(request), file));
  });

  app.get<ChatRoute>('/api/attachments/file', async (request, reply) => {
    const { account } = await senders.requireSession(request);
    requireCapability(request);
    // The bucket, and the path of the file in it.
    const { b, p } = request.query;
    return sendFile(request, reply, files(service).require(account.id, `${b}/${p}`));
  });

  // Returns an archive of the project (`download`), the list of its files, or one file (`path`).
  app.get<ChatRoute>('/api/chats/:chatId/project', async (request, reply) => {
    await requireOwner(request);
    const { path, project: id, download } = request.query;
    const project = projects(service).require(request.params.chatId, id);
    if (download) {
      requireCapability(request);
      return sendFile(request, reply, project.archive);
    }
    if (path === undefined) {
      const listed = project.parts.map(({ name, mimeType, bytes }) => ({
        path: name,
        name,
        kind: mimeType.startsWith('text/') ? 'text' : 'binary',
        mime: mimeType,
        bytes: bytes?.length,
      }));
      const entry = listed.find(({ name }) => name === 'index.html')?.path ?? null;
      return { id: project.id, entry, entryAuthored: entry !== null, files: listed, site: null };
    }
    const part = project.parts.find(({ name }) => name === path);
    if (!part) throw new ServiceError(404, 'FILE_NOT_FOUND', 'The project has no such file');
    return part.mimeType.startsWith('text/')
      ? { content: part.bytes?.toString() }
      : { url: await files(service).link(originOf(request), part) };
  });
};

/** Returns a file's bucket and path, also from a storage link or a link that requires a session. */
function objectPath(path: string) {
  const [, stored] = /\/storage\/v1\/object\/(?:(?:public|sign|authenticated)\/)?([^?#]+)/.exec(path) ?? [];
  if (stored) return decodeURIComponent(stored);
  const { searchParams, pathname } = new URL(path, 'http://base.invalid');
  return pathname === '/api/attachments/file'
    ? `${searchParams.get('b')}/${searchParams.get('p')}`
    : `chat-attachments/${path}`;
}

export default privateMedia;
