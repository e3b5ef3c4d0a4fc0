// Library projects: files that the assistant has made in a chat, sometimes a website.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { ProjectPart } from '../assistant/run';
import { ServiceError } from '../core/ServiceError';
import { oncePerService } from '../core/service';
import { now } from '../core/time';
import { originOf } from './files';

const newProject = () => ({
  id: randomUUID() as string,
  user_id: '',
  title: '',
  revision: 1,
  profile: 'files-v1',
  updated_at: now(),
  /** The name of the project's website at `/sites/NAME`, or empty. */
  site: '',
  last_chat_id: null as string | null,
  /** The name of each file is its path in the project. */
  files: [] as ProjectPart[],
});
export type LibraryProject = ReturnType<typeof newProject>;

export const describeSite = (request: FastifyRequest, { site }: LibraryProject) =>
  site ? { url: `${originOf(request)}/sites/${site}`, status: 'live' } : null;

export const libraryProjects = oncePerService(({ memory, onDeletedUser }) => {
  const projects = memory.createMap<LibraryProject>();
  /** The first one is the chat's primary project. */
  const projectIdsByChat = memory.createMap<string[]>();
  const ofUser = (userId: string) => projects.values().filter(({ user_id }) => user_id === userId);
  onDeletedUser((account) => {
    for (const { id } of ofUser(account.id)) projects.delete(id);
  });

  return {
    projectIdsByChat,
    ofUser,
    find: (id: string) => projects.get(id),
    add(values: Partial<LibraryProject>) {
      const project = { ...newProject(), ...values };
      projects.set(project.id, project);
      return project;
    },
    require(userId: string, id: unknown) {
      const project = projects.get(String(id));
      if (project?.user_id !== userId)
        throw new ServiceError(404, 'PROJECT_NOT_FOUND', 'There is no such project');
      return project;
    },
    filesOf: (id: string) => projects.get(id)?.files ?? [],
    findBySite: (name: string) => projects.values().find(({ site }) => site === name),
    attach(chatId: string, project: LibraryProject) {
      projectIdsByChat.set(chatId, [...new Set([...(projectIdsByChat.get(chatId) ?? []), project.id])]);
      project.last_chat_id = chatId;
    },
  };
});
