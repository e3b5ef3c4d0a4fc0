// The "projects" of a chat: files that the assistant has delivered together, with their archive.

import { randomUUID } from 'node:crypto';
import type { ProjectPart } from '../assistant/run';
import { ServiceError } from '../core/ServiceError';
import { oncePerService } from '../core/service';
import type { Chat } from './conversations';
import { files, type StoredFile } from './files';

type Project = { id: string; chatId: string; archive: StoredFile; parts: StoredFile[] };

export const projects = oncePerService((service) => {
  const delivered: Project[] = [];
  return {
    /** Returns the link to the archive. `origin` is the address of this service. */
    add(origin: string, chat: Chat, archive: ProjectPart, parts: ProjectPart[]) {
      const storeFile = ({ name, mimeType, bytes }: ProjectPart) =>
        files(service).add(chat.user_id, name, mimeType, bytes);
      const project = {
        id: randomUUID(),
        chatId: chat.id,
        archive: storeFile(archive),
        parts: parts.map(storeFile),
      };
      delivered.push(project);
      return `${origin}/api/chats/${chat.id}/project?project=${project.id}&download=1`;
    },

    /** Without an id, returns the chat's latest project. */
    require(chatId: string, id?: string) {
      const project = delivered.findLast((one) => one.chatId === chatId && (!id || one.id === id));
      if (!project) throw new ServiceError(404, 'PROJECT_NOT_FOUND', 'There is no such project');
      return project;
    },
  };
});
