// Who may read, edit and manage a context, which the database calls a "project".

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { Account } from '../../core/accounts';
import { readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import { oncePerService, type Service } from '../../core/service';
import { now } from '../../core/time';
import { contexts } from '../contexts';

export type Project = ReturnType<ReturnType<typeof contexts>['projects']['insert']>;
/** In a path, `part` is the id of something that belongs to the context, such as a document. */
export type ContextRoute<Query extends string = never> = {
  Params: { id: string; part: string };
  Querystring: Partial<Record<Query, string>>;
};

type Collaborator = {
  id: string;
  email: string;
  role: string;
  /** For viewers: "open" shows the documents, "rag_only" doesn't, and with "inherit" the context's setting decides. */
  sourceAccess: string;
  revokedAt: string | null;
};

const newSharing = () => ({
  collaborators: [] as Collaborator[],
  /** These people have no access, not even by the context's link. */
  blockedEmails: new Set<string>(),
  /** These users get an error about their lost access. */
  removedUserIds: new Set<string>(),
  linkRole: 'view',
  shareToken: null as string | null,
  events: [] as { id: string; actionType: string; createdAt: string; actor: { name: string } }[],
});

/** Creates a value at the first call for a context, and then always returns the same one. */
export function oncePerContext<Value>({ memory }: Service, create: () => Value) {
  const values = memory.createMap<Value>();
  return (projectId: string) => {
    const value = values.get(projectId) ?? create();
    values.set(projectId, value);
    return value;
  };
}

export const nameOf = ({ metadata, email }: Account) => readText(metadata.full_name, email);

const RIGHTS = { read: ['owner', 'editor', 'viewer'], edit: ['owner', 'editor'], manage: ['owner'] };

export const access = oncePerService((service) => {
  const { projects, equipped } = contexts(service);
  const sharingOf = oncePerContext(service, newSharing);
  const users = new Map<string, Account>();
  service.onNewUser((account) => users.set(account.id, account));

  const collaboratorsOf = (projectId: string) =>
    sharingOf(projectId).collaborators.filter(({ revokedAt }) => !revokedAt);
  const userByEmail = (email: string) => [...users.values()].find((user) => user.email === email);
  const hasEquipped = (userId: string, projectId: string) =>
    equipped.find(({ user_id, project_id }) => user_id === userId && project_id === projectId) !== undefined;

  /** Returns null if the user may not see the context. */
  function accessOf(account: Account, project: Project) {
    if (project.user_id === account.id) return { role: 'owner', source: 'owner', seesDocuments: true };
    const sharing = sharingOf(project.id);
    if (sharing.blockedEmails.has(account.email)) return null;
    const showsDocuments = project.source_visibility === 'open';

    const invited = collaboratorsOf(project.id).find(({ email }) => email === account.email);
    if (invited) {
      const { role, sourceAccess } = invited;
      return {
        role,
        source: 'direct',
        seesDocuments:
          role !== 'viewer' || sourceAccess === 'open' || (sourceAccess === 'inherit' && showsDocuments),
      };
    }
    if (project.visibility === 'private' || sharing.removedUserIds.has(account.id)) return null;
    const canEditByLink = project.visibility === 'unlisted' && sharing.linkRole === 'edit';
    return {
      role: canEditByLink ? 'editor' : 'viewer',
      source: 'link',
      seesDocuments: canEditByLink || showsDocuments,
    };
  }

  const hasRight = (account: Account, project: Project, right: keyof typeof RIGHTS) =>
    RIGHTS[right].includes(accessOf(account, project)?.role ?? '');

  return {
    sharingOf,
    collaboratorsOf,
    users,
    userByEmail,
    hasEquipped,
    accessOf,
    hasRight,

    /** Throws if the sender lacks the right. */
    async requireContext(
      request: FastifyRequest<{ Params: { id: string } }>,
      right: keyof typeof RIGHTS = 'read',
    ) {
      const { account } = await service.senders.requireSession(request);
      const project = projects.find(({ id }) => id === request.params.id);
      const userAccess = project && accessOf(account, project);
      if (project && !userAccess && sharingOf(project.id).removedUserIds.has(account.id)) {
        throw new ServiceError(403, 'CONTEXT_ACCESS_REVOKED', 'Your access to this context was removed');
      }
      if (!userAccess) throw new ServiceError(404, 'NOT_FOUND', 'There is no such context');
      if (!hasRight(account, project, right)) throw new ServiceError(403, 'FORBIDDEN', 'You may not do this');

      // The context's users can read this log.
      const log = (actionType: string) =>
        sharingOf(project.id).events.unshift({
          id: randomUUID(),
          actionType,
          createdAt: now(),
          actor: { name: nameOf(account) },
        });
      return { account, project, seesDocuments: userAccess.seesDocuments, log };
    },

    describe(account: Account, project: Project) {
      const owner = users.get(project.user_id);
      const people = hasRight(account, project, 'manage') ? collaboratorsOf(project.id) : [];
      return {
        ...project,
        access_source: accessOf(account, project)?.source,
        can_edit_content: hasRight(account, project, 'edit'),
        can_manage_access: hasRight(account, project, 'manage'),
        shared_by_display_name: owner && nameOf(owner),
        shared_with_count: people.length,
        shared_with_preview: people.slice(0, 2).map(({ email }) => {
          const user = userByEmail(email);
          return user ? nameOf(user) : email;
        }),
      };
    },
  };
});
