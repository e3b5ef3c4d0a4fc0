// Simulates the routes that attach projects (sets of files by the assistant) to a chat.

import type { FastifyRequest } from 'fastify';
import { readFields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { conversations } from '../../records/conversations';
import { describeSite, type LibraryProject, libraryProjects } from '../../records/libraryProjects';
import { addSampleProjects } from '../../records/librarySamples';

type Route = { Params: { id: string } };

const PATH = '/api/chats/:id/project-links';

const idsOf = (projects: LibraryProject[]) => projects.map(({ id }) => id);

/**
 * The order of a chat's project ids has a meaning: the first is the primary project. A chat uses
 * the user's default list until one of the routes stores a list for it.
 */
const projectLinks: Area = (app, service) => {
  const library = libraryProjects(service);
  /** The projects with which each chat begins, by user id. */
  const defaultProjectIds = new Map<string, string[]>();
  service.docs.describeTestUserOption(
    'attachedProjects: true',
    'each chat has two projects of the library attached',
  );
  service.onNewUser(({ id }, options) => {
    if (options.attachedProjects !== true) return;
    const { site, untitled } = addSampleProjects(service, id);
    // The project with the site comes first and so is the primary one in each chat.
    defaultProjectIds.set(id, [site.id, untitled.id]);
  });

  // `??` lets a stored list win even if it is empty, so the defaults don't come back after the
  // last project is detached. Ids without a project are dropped, and so are projects of other
  // users.
  const linksOf = (userId: string, chatId: string) =>
    (library.projectIdsByChat.get(chatId) ?? defaultProjectIds.get(userId) ?? [])
      .flatMap((id) => library.find(id) ?? [])
      .filter(({ user_id }) => user_id === userId);

  // Shared by the routes that change links. It checks the session, the chat and the project before
  // anything is stored. `others` compares objects, not ids, which relies on `find` and `require`
  // returning the same stored object.
  async function readLinkRequest(request: FastifyRequest<Route>) {
    const { account } = await service.senders.requireSession(request);
    const chat = conversations(service).requireChat(account.id, request.params.id);
    const project = library.require(account.id, readFields(request.body).projectId);
    const linked = linksOf(account.id, chat.id);
    return { chat, project, linked, others: linked.filter((other) => other !== project) };
  }

  app.get<Route>(PATH, async (request) => {
    const { account } = await service.senders.requireSession(request);
    const linked = linksOf(account.id, request.params.id);
    return {
      projects: linked.map((project, index) => {
        const { id, title } = project;
        return { id, title, site: describeSite(request, project), is_primary: index === 0 };
      }),
    };
  });

  app.post<Route>(PATH, async (request) => {
    const { chat, project, linked } = await readLinkRequest(request);
    // `attach` only adds to stored projects, so the default ones have to be stored first.
    library.projectIdsByChat.set(chat.id, idsOf(linked));
    library.attach(chat.id, project);
    return { attached: true };
  });

  app.patch<Route>(PATH, async (request) => {
    const { chat, project, linked, others } = await readLinkRequest(request);
    // Only an attached project can become the primary one. Without this check, the next line would
    // attach it as a side effect.
    if (!linked.includes(project)) throw new ServiceError(409, 'NOT_ATTACHED', 'The project is not attached');
    // Moves the project to the front and keeps the order of the rest: with A, B and C attached,
    // choosing C stores C, A, B.
    library.projectIdsByChat.set(chat.id, idsOf([project, ...others]));
    return { primaryProjectId: project.id };
  });

  app.delete<Route>(PATH, async (request) => {
    const { chat, others } = await readLinkRequest(request);
    // Stores the remaining list even if the chat had only the defaults until now. If the primary
    // project goes, the next one takes its place.
    library.projectIdsByChat.set(chat.id, idsOf(others));
    return { attached: false };
  });
};

export default projectLinks;
