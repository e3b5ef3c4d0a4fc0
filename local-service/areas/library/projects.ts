// Simulates the routes for the projects in the user's library: files that the assistant has made in a chat, sometimes a
// website.

import type { FastifyRequest } from 'fastify';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { conversations } from '../../records/conversations';
import { originOf, sendFile } from '../../records/files';
import { describeSite, type LibraryProject, libraryProjects } from '../../records/libraryProjects';

type Route = { Params: { id: string }; Querystring: Record<string, string | undefined> };

const PAGE_SIZE = 20;

const projects: Area = (app, service) => {
  const library = libraryProjects(service);
  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;
  const requireProject = async (request: FastifyRequest<Route>) =>
    library.require(await userIdOf(request), request.params.id);

  // Takes the request first and returns a function for one project, so that the list route can
  // pass it straight to `map`. The owner's id and the files with their bytes are left out, and
  // only the number of files is sent.
  const describe = (request: FastifyRequest) => (project: LibraryProject) => {
    const { files, user_id: _owner, ...fields } = project;
    const chat_ids = library.projectIdsByChat
      .entries()
      .filter(([, linked]) => linked.includes(project.id))
      .map(([chatId]) => chatId);
    return { ...fields, site: describeSite(request, project), file_count: files.length, chat_ids };
  };
  /** Throws if the project has changed since the app loaded it. */
  const requireRevision = ({ revision }: LibraryProject, body: unknown) => {
    // A request without a revision fails too. If two devices load revision 3 and one renames the
    // project, it has revision 4, and the other device's rename with 3 gets the 409 instead of
    // overwriting the new title.
    if (readFields(body).revision !== revision)
      throw new ServiceError(409, 'PROJECT_CHANGED', 'The project has changed');
  };

  app.get<Route>('/api/library/projects', async (request) => {
    const search = (request.query.q ?? '').trim().toLowerCase();
    const offset = Number(request.query.offset ?? 0);
    // A project matches if its title or the name of one of its files contains the search text. An
    // empty search matches everything, as each text contains the empty one. The latest change
    // comes first.
    const found = library
      .ofUser(await userIdOf(request))
      .filter(({ title, files }) =>
        [title, ...files.map(({ name }) => name)].some((text) => text.toLowerCase().includes(search)),
      )
      .sort((a, b) => b.updated_at.localeCompare(a.updated_at));
    // With 45 projects found, the pages begin at 0, 20 and 40. The last one returns null, because
    // 60 is not below 45.
    const end = offset + PAGE_SIZE;
    const projects = found.slice(offset, end).map(describe(request));
    return { projects, nextOffset: end < found.length ? end : null };
  });

  app.get<Route>('/api/library/projects/:id', async (request) => {
    const { id, files } = await requireProject(request);
    const { path } = request.query;
    const isText = (mimeType: string) => mimeType.startsWith('text/');
    // Without a path, the answer lists the files but not their content. A file "css/main.css"
    // keeps its full path there and has the name "main.css". With a path, the answer is about that
    // one file.
    if (path === undefined) {
      return {
        files: files.map(({ name, mimeType, bytes }) => ({
          path: name,
          name: name.split('/').at(-1),
          bytes: bytes.length,
          kind: isText(mimeType) ? 'text' : 'binary',
        })),
      };
    }
    const file = files.find(({ name }) => name === path);
    if (!file) throw new ServiceError(404, 'FILE_NOT_FOUND', 'The project has no such file');
    // Text goes straight into the JSON. Other files would not survive that, so the app gets an
    // address on the route below, where `URLSearchParams` escapes slashes and spaces in the path.
    return isText(file.mimeType)
      ? { content: file.bytes.toString() }
      : { url: `${originOf(request)}/local/project-files/${id}?${new URLSearchParams({ path })}` };
  });

  /** Works without a session, like the hosted service's signed links. */
  app.get<Route>('/local/project-files/:id', async (request, reply) => {
    const file = library.filesOf(request.params.id).find(({ name }) => name === request.query.path);
    if (!file) throw new ServiceError(404, 'FILE_NOT_FOUND', 'The project has no such file');
    return sendFile(request, reply, file);
  });

  app.get<{ Params: { name: string } }>('/sites/:name', async (request, reply) => {
    // An unknown site and a project without an "index.html" at its top level give the same 404.
    const page = library.findBySite(request.params.name)?.files.find(({ name }) => name === 'index.html');
    if (!page) throw new ServiceError(404, 'SITE_NOT_FOUND', 'There is no such site');
    return sendFile(request, reply, page);
  });

  app.patch<Route>('/api/library/projects/:id', async (request) => {
    const project = await requireProject(request);
    // Has to come before the change, which raises the revision by one and so makes all older
    // copies in the app out of date.
    requireRevision(project, request.body);
    const title = readText(readFields(request.body).title);
    Object.assign(project, { title, revision: project.revision + 1, updated_at: now() });
    return { project: describe(request)(project) };
  });

  app.post<Route>('/api/library/projects/:id/copy', async (request) => {
    const project = await requireProject(request);
    const id = readText(readFields(request.body).copyId);
    // The app chooses the id of the copy, so a repeated request finds the first copy and returns
    // it instead of making a second. This comes before the check of the revision, so a repeat
    // succeeds even if the original has changed since.
    if (library.find(id)) return { projectId: library.require(project.user_id, id).id };
    requireRevision(project, request.body);
    const { user_id, profile, files, title } = project;
    // `trim` is for projects without a title, whose copy is called "(copy)" without a space in
    // front.
    return { projectId: library.add({ id, user_id, profile, files, title: `${title} (copy)`.trim() }).id };
  });

  app.post<Route>('/api/library/projects/:id/continue', async (request) => {
    const project = await requireProject(request);
    // An empty title is left out of the new chat altogether, instead of being stored as an empty
    // text.
    const chat = conversations(service).chats.insert({
      user_id: project.user_id,
      ...(project.title && { title: project.title }),
    });
    // The link needs the id of the chat, so the chat has to be inserted first.
    library.attach(chat.id, project);
    return { chatId: chat.id };
  });
};

export default projects;
