// The simulated service's contexts, which the database calls "projects", and those of others that users have added to
// their own ("equipped").

import { randomUUID } from 'node:crypto';
import { oncePerService, type Service } from '../core/service';
import { now } from '../core/time';

export const contexts = oncePerService(({ tables }) => ({
  projects: tables.add({
    name: 'projects',
    owner: 'user_id',
    isPublic: ({ visibility }) => visibility === 'public',
    newRow: () => ({
      id: randomUUID() as string,
      user_id: '',
      name: '',
      description: null as string | null,
      icon: null as string | null,
      color: null as string | null,
      slug: null as string | null,
      tagline: null as string | null,
      category: null as string | null,
      tags: [] as string[],
      instructions_list: [] as string[],
      visibility: 'private',
      // Whether viewers can read the documents ("open"), or only the assistant ("closed").
      source_visibility: 'closed',
      creator_username: null as string | null,
      document_count: 0,
      created_at: now(),
      updated_at: now(),
    }),
  }),
  equipped: tables.add({
    name: 'equipped_contexts',
    owner: 'user_id',
    unique: [['user_id', 'project_id']],
    references: [{ column: 'project_id', table: 'projects' }],
    newRow: () => ({ user_id: '', project_id: '', created_at: now() }),
  }),
}));

export const findOwnContext = (service: Service, userId: string, name: string) =>
  contexts(service).projects.find((project) => project.user_id === userId && project.name === name);
