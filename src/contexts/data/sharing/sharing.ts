import { useMutation, useQuery } from '@tanstack/react-query';
import { invalidateQueries } from '@/contexts/data/contextChanges';
import { readContextResource, retryContextRead } from '@/contexts/data/contextReads';
import { readOwnContext } from '@/contexts/data/ownContexts';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { makeSure } from '@/services/makeOnce';
import { asFlag, asRecords, asText, asTexts } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath, buildAppUrl, withQuery } from '@/services/requests';
import { pollUntil } from '@/services/timing';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { managerOf, seedPublishForm } from './publishRules';

/**
 * The role of an invited person (a collaborator). Others have added the context to their own through its link
 * (equipped).
 */
export type ContextRole = 'viewer' | 'editor' | 'owner';

/**
 * "open": a viewer may open the documents. "rag_only": the viewer only gets answers from them. "inherit": as for the
 * whole context.
 */
export type SourceAccess = 'rag_only' | 'open' | 'inherit';

export type Grant = { role: ContextRole; sourceAccess?: SourceAccess };

export type SharePerson = ReturnType<typeof readPerson>;
export type ContextCollaborator = ReturnType<typeof readCollaborator>;
export type ContextShareState = ReturnType<typeof readShareState>;

const readPerson = (person: Record<string, unknown>) => ({
  /** The entry's id, or the user's if the entry has none. */
  id: asText(person.id ?? person.userId) ?? '',
  /** Null for an address without an account. */
  userId: asText(person.userId),
  email: asText(person.email),
  displayName: asText(person.displayName),
});

const readCollaborator = (person: Record<string, unknown>) => ({
  ...readPerson(person),
  role: asText(person.role) ?? 'viewer',
  sourceAccess: asText(person.sourceAccess),
  acceptedAt: asText(person.acceptedAt),
  revokedAt: asText(person.revokedAt),
});

/** Uses the email address as the id, because the entry's own isn't known until the service returns it. */
const asBlocked = (person: SharePerson): SharePerson => ({
  ...person,
  id: person.email ?? person.userId ?? person.id,
});

export const readShareState = (state: Record<string, unknown>) => ({
  collaborators: asRecords(state.collaborators, readCollaborator).filter(({ revokedAt }) => !revokedAt),
  equipped: asRecords(state.equipped, readPerson),
  blocked: asRecords(state.blocked, readPerson).map(asBlocked),
  allowedRoles: asTexts(state.allowedRoles ?? ['viewer', 'editor', 'owner']),
  canManage: asFlag(state.canManage, true),
  linkRole: state.linkRole === 'edit' ? ('edit' as const) : ('view' as const),
  shareUrl: asText(state.shareUrl),
  shareToken: asText(state.shareToken),
  visibility: asText(state.visibility),
});

const sharePath = (projectId: ContextId) => apiPath`projects/${projectId}/share`;
const linkPath = (projectId: ContextId) => apiPath`contexts/${projectId}/share-link`;

const fetchShareState = (projectId: ContextId, signal?: AbortSignal) =>
  readContextResource(sharePath(projectId), 'Failed to load share state', signal).then(readShareState);

export const useContextShareState = (projectId: ContextId, enabled = true) =>
  useQuery({
    queryKey: queryKeys.contexts.share(projectId),
    queryFn: ({ signal }) => fetchShareState(projectId, signal),
    enabled: enabled && projectId !== '',
    // People can join through the link at any time, so each opening loads the state again.
    staleTime: 0,
    retry: retryContextRead,
  });

/** The service only accepts complete settings, so the form reads the current ones before it saves its changes. */
export async function readPublishForm(projectId: ContextId) {
  const context = await readOwnContext(projectId);
  if (!context || managerOf(context, {})) throw new Error('The context can’t be shared from here any more');
  return seedPublishForm(context);
}

/** The failure for one person. The change may have succeeded for the others. */
export type ShareFailure = { collaboratorId: string | null; email: string | null; error: string | null };

const readFailures = (
  { collaboratorResults }: Record<string, unknown>,
  alreadyDoneError?: string,
): ShareFailure[] =>
  asRecords(collaboratorResults, (result) => result)
    .filter(({ status, error }) => status === 'failed' && error !== alreadyDoneError)
    .map(({ collaboratorId, email, error }) => ({
      collaboratorId: asText(collaboratorId),
      email: asText(email),
      error: asText(error),
    }));

/** Also reloads the contexts: they contain the number of people with access. */
function invalidateSharing(projectId: ContextId) {
  invalidateQueries(queryKeys.projects.all);
  return queryClient.invalidateQueries({ queryKey: queryKeys.contexts.share(projectId) });
}

/** Polls for a few seconds until the service returns a change. For changes whose result the app can't know. */
async function pollUntilShown(projectId: ContextId, isShown: (state: ContextShareState) => boolean) {
  const state = await pollUntil(() => fetchShareState(projectId).catch(() => null), {
    isDone: (read) => read !== null && isShown(read),
    intervalMs: 500,
    timeoutMs: STALE_FOR_MS,
  });
  if (state) queryClient.setQueryData(queryKeys.contexts.share(projectId), state);
}

/**
 * `changedFields` returns what changes in the cached state. `alreadyDoneError` is the service's error for a person who
 * needs no change.
 */
function useShareChange<Change>(
  projectId: ContextId,
  fallbackMessage: string,
  bodyOf: (change: Change) => object,
  changedFields: (state: ContextShareState, change: Change) => Partial<ContextShareState>,
  alreadyDoneError?: string,
) {
  return useMutation({
    async mutationFn(change: Change) {
      const call = { method: 'PATCH', body: bodyOf(change), fallbackMessage } as const;
      return readFailures(await makeSure(() => callApi(sharePath(projectId), call)), alreadyDoneError);
    },
    onSuccess(failures, change) {
      if (failures.length > 0) return;
      queryClient.setQueryData<ContextShareState>(
        queryKeys.contexts.share(projectId),
        (state) => state && { ...state, ...changedFields(state, change) },
      );
    },
    // Also after an error, because the service may have made the change.
    onSettled: () => void invalidateSharing(projectId),
  });
}

const withoutPerson = <Person extends SharePerson>(people: Person[], { id, userId, email }: SharePerson) =>
  people.filter(
    (other) => other.id !== id && (!userId || other.userId !== userId) && (!email || other.email !== email),
  );

const targetOf = ({ userId, email }: SharePerson) => [
  { userId: userId ?? undefined, email: email ?? undefined },
];

export const useInviteContextCollaborators = (projectId: ContextId) =>
  useShareChange(
    projectId,
    'Failed to invite people',
    ({ emails, ...grant }: Grant & { emails: string[] }) => ({
      collaboratorsAdd: emails.map((email) => ({ email, ...grant })),
    }),
    (_state, { emails }) => {
      // Polls for the invited people, because only the service knows the ids of their entries.
      const isInvited = (email: string, { collaborators }: ContextShareState) =>
        collaborators.some((person) => person.email === email);
      void pollUntilShown(projectId, (state) => emails.every((email) => isInvited(email, state)));
      return {};
    },
    'already_has_access',
  );

export const useUpdateContextCollaborator = (projectId: ContextId) =>
  useShareChange(
    projectId,
    'Failed to change role',
    (change: Grant & { id: string }) => ({ collaboratorsUpdate: [change] }),
    ({ collaborators }, change) => ({
      collaborators: collaborators.map((person) =>
        person.id === change.id ? { ...person, ...change } : person,
      ),
    }),
  );

export const useRevokeContextCollaborator = (projectId: ContextId) =>
  useShareChange(
    projectId,
    'Failed to revoke access',
    ({ id }: SharePerson) => ({ collaboratorsRemove: [id] }),
    ({ collaborators }, person) => ({ collaborators: withoutPerson(collaborators, person) }),
    'not_found',
  );

export const useUnequipContextUser = (projectId: ContextId) =>
  useShareChange(
    projectId,
    'Failed to remove access',
    ({ userId }: SharePerson) => ({ equippedRemove: [userId] }),
    ({ equipped }, person) => ({ equipped: withoutPerson(equipped, person) }),
  );

export const useBlockContextUser = (projectId: ContextId) =>
  useShareChange(
    projectId,
    'Failed to block this person',
    (person: SharePerson) => ({ block: targetOf(person) }),
    ({ collaborators, equipped, blocked }, person) => ({
      collaborators: withoutPerson(collaborators, person),
      equipped: withoutPerson(equipped, person),
      blocked: [...withoutPerson(blocked, person), asBlocked(person)],
    }),
  );

export const useUnblockContextUser = (projectId: ContextId) =>
  useShareChange(
    projectId,
    'Failed to unblock this person',
    (person: SharePerson) => ({ unblock: targetOf(person) }),
    ({ blocked }, person) => ({ blocked: withoutPerson(blocked, person) }),
  );

export const useSetContextLinkRole = (projectId: ContextId) =>
  useShareChange(
    projectId,
    'Failed to update link access',
    (linkRole: 'view' | 'edit') => ({ linkRole }),
    (_state, linkRole) => ({ linkRole }),
  );

export const useRegenerateShareLink = (projectId: ContextId) =>
  useMutation({
    // `revokeEquipped`: whether people who have added the context through the old link lose access.
    async mutationFn(revokeEquipped: boolean) {
      const response = await makeSure(() =>
        callApi(linkPath(projectId), {
          body: { revokeEquipped },
          fallbackMessage: 'Failed to regenerate link',
        }),
      );
      return { revokedEquipped: asFlag(response.revokedEquipped) };
    },
    // Stays pending until the new link has loaded, as the old one no longer works.
    async onSuccess() {
      const old = queryClient.getQueryData<ContextShareState>(queryKeys.contexts.share(projectId));
      await pollUntilShown(projectId, ({ shareUrl }) => shareUrl !== old?.shareUrl);
      void invalidateSharing(projectId);
    },
  });

export const contextLink = (contextId: ContextId, token?: string | null) =>
  withQuery(buildAppUrl(apiPath`contexts/${contextId}`), { t: token });
