// Simulates the routes for sharing a context, by invitation or by link. Users can also "equip" a context, which adds it
// to their own. The database calls a context a "project".

import { randomUUID } from 'node:crypto';
import { type Fields, readFields, readList, readText, readTexts } from '../../core/read';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { contexts } from '../../records/contexts';
import { originOf } from '../../records/files';
import { access, type ContextRoute, nameOf, type Project } from '../../records/knowledge/access';
import { notifications } from '../../records/notifications';

/**
 * Every `/api` route here calls `requireContext` with 'manage' before it reads or changes
 * anything. The sharing state then comes from `sharingOf`, whose record the routes change in
 * place, while equipped contexts and the published fields are rows of their own.
 */
const contextSharing: Area = (app, service) => {
  const { projects, equipped } = contexts(service);
  // `sharingOf` returns a context's link, and who was invited, removed or blocked.
  const { requireContext, sharingOf, collaboratorsOf, users, userByEmail, hasEquipped } = access(service);

  // Someone without an account keeps the email, with `userId` and `displayName` undefined, so
  // people can be listed before they sign up.
  function personOf(email: string) {
    const user = userByEmail(email);
    return { email, userId: user?.id, displayName: user && nameOf(user) };
  }
  const usersWhoEquipped = (projectId: string) =>
    [...users.values()].filter(({ id }) => hasEquipped(id, projectId));

  // Without a token this returns the empty token itself, so the app gets no link instead of one
  // that ends in "?t=null".
  function linkOf(origin: string, { id }: Project) {
    const { shareToken } = sharingOf(id);
    return shareToken && `${origin}/contexts/${id}?t=${shareToken}`;
  }

  /** An error then tells the person that they were removed. */
  function revokeAccess(projectId: string, email: string) {
    // The entry is marked with a time instead of being deleted, and the GET route sends it along
    // with its `revokedAt`.
    for (const person of collaboratorsOf(projectId)) if (person.email === email) person.revokedAt = now();
    const user = userByEmail(email);
    // An invited address may have no account. Then the invitation is all there is to revoke, as
    // the steps below need a user id.
    if (!user) return;
    sharingOf(projectId).removedUserIds.add(user.id);
    // Both ids have to match. With the user's id alone, the person would lose all the contexts
    // that they have equipped.
    equipped.remove(({ user_id, project_id }) => user_id === user.id && project_id === projectId);
  }

  const readRights = ({ role, sourceAccess }: Fields) => ({
    role: readText(role, 'editor'),
    sourceAccess: readText(sourceAccess, 'inherit'),
  });

  /** Returns the reason if the invitation isn't possible. */
  function invite(project: Project, email: string, entry: Fields) {
    const sharing = sharingOf(project.id);
    if (!/^[^@\s]+@[^@\s]+\.\w+$/.test(email)) return 'invalid_email';
    // This comes before the check for access, so a blocked address is reported as 'blocked' even
    // if it is also a collaborator's.
    if (sharing.blockedEmails.has(email)) return 'blocked';
    const isOwner = users.get(project.user_id)?.email === email;
    if (isOwner || collaboratorsOf(project.id).some((person) => person.email === email))
      return 'already_has_access';
    // `readRights` picks just the role and the source access from the entry, so a request can't
    // overwrite `id` or `revokedAt` through the spread.
    sharing.collaborators.push({ id: randomUUID(), email, revokedAt: null, ...readRights(entry) });
    const invited = userByEmail(email);
    // An invitation to an address without an account is stored all the same, but there is nobody
    // to notify.
    if (invited) notifyOfInvitation(invited.id, project);
    return undefined;
  }

  // `invite` stands above this constant but can use it, because it runs only when a request comes
  // in, after the whole area has been set up.
  const notifyOfInvitation = (userId: string, { id, name }: Project) =>
    notifications(service).send(userId, {
      lane: 'needs_you',
      category: 'contexts',
      type: 'context.invite.created',
      icon: 'user-plus',
      message: `You were invited to “${name}”`,
      actionLabel: 'Review invitation',
      href: `/contexts/${id}`,
    });

  app.get<ContextRoute>('/api/projects/:id/share', async (request) => {
    const { project } = await requireContext(request, 'manage');
    const { collaborators, blockedEmails, linkRole, shareToken } = sharingOf(project.id);
    // `personOf` is spread after the stored entry, so the user id and name come from the account
    // as it is now, not from the time of the invitation.
    return {
      collaborators: collaborators.map((person) => ({
        ...person,
        ...personOf(person.email),
        // Everybody with an account counts as having accepted the invitation.
        acceptedAt: userByEmail(person.email)?.createdAt,
      })),
      equipped: usersWhoEquipped(project.id).map(({ email }) => personOf(email)),
      blocked: [...blockedEmails].map((email) => ({ id: email, ...personOf(email) })),
      linkRole,
      shareToken,
      shareUrl: linkOf(originOf(request), project),
      visibility: project.visibility,
    };
  });

  // One request can carry several lists, which are worked through in a fixed order: add, update,
  // remove, block, unblock. A refused entry doesn't stop the others. An address that is in both
  // `block` and `unblock` ends up unblocked.
  app.patch<ContextRoute>('/api/projects/:id/share', async (request) => {
    const { project, log } = await requireContext(request, 'manage');
    const sharing = sharingOf(project.id);
    const change = readFields(request.body);
    const entriesOf = (list: unknown) => readList(list).map(readFields);
    const emailOf = ({ email, userId }: Fields) =>
      users.get(readText(userId))?.email ?? readText(email).toLowerCase();
    const collaboratorResults: Fields[] = [];
    const report = (subject: Fields, error?: string) =>
      collaboratorResults.push({ ...subject, status: error ? 'failed' : 'done', error });

    // Reports a result whether or not the id is found, so the app gets an answer for each entry.
    // `act` runs only for a collaborator who exists.
    function withCollaborator(collaboratorId: unknown, act: (person: { email: string }) => void) {
      const person = collaboratorsOf(project.id).find(({ id }) => id === collaboratorId);
      if (person) act(person);
      report({ collaboratorId }, person ? undefined : 'not_found');
    }

    for (const entry of entriesOf(change.collaboratorsAdd)) {
      const refusal = invite(project, emailOf(entry), entry);
      // The email is reported as it was sent, not in lower case, so that the app can match the
      // result with its own entry.
      report({ email: entry.email }, refusal);
    }
    for (const entry of entriesOf(change.collaboratorsUpdate))
      withCollaborator(entry.id, (person) => Object.assign(person, readRights(entry)));
    for (const id of readTexts(change.collaboratorsRemove))
      withCollaborator(id, ({ email }) => revokeAccess(project.id, email));
    // This also revokes an invitation that the person may have, not just the equipped context.
    for (const userId of readTexts(change.equippedRemove)) revokeAccess(project.id, emailOf({ userId }));
    for (const email of entriesOf(change.block).map(emailOf)) {
      // Blocking takes away the access that exists, and the entry in `blockedEmails` makes
      // `invite` refuse later attempts. Either step alone would leave the other way open.
      revokeAccess(project.id, email);
      sharing.blockedEmails.add(email);
    }
    // This only allows new invitations. What `revokeAccess` took away stays revoked.
    for (const email of entriesOf(change.unblock).map(emailOf)) sharing.blockedEmails.delete(email);
    sharing.linkRole = readText(change.linkRole, sharing.linkRole);
    log(change.collaboratorsAdd ? 'collaborator.invited' : 'access.updated');
    return { collaboratorResults };
  });

  app.patch<ContextRoute>('/api/projects/:id/publish', async (request) => {
    const { project, log } = await requireContext(request, 'manage');
    const { visibility, description, tagline, category, tags, source_visibility } = readFields(request.body);
    // The fields are replaced as a whole: a description, tagline or category that the request
    // leaves out becomes null. Any visibility other than 'unlisted' counts as 'private'.
    const [changed] = projects.update(({ id }) => id === project.id, {
      visibility: visibility === 'unlisted' ? 'unlisted' : 'private',
      description: readText(description) || null,
      tagline: readText(tagline) || null,
      category: readText(category) || null,
      tags: readTexts(tags),
      source_visibility: source_visibility === 'open' ? 'open' : 'closed',
    });
    // `??=` keeps an existing token, so publishing a second time doesn't break links that people
    // already have. Going back to 'private' leaves the token in place too.
    if (visibility === 'unlisted') sharingOf(project.id).shareToken ??= randomUUID().slice(0, 8);
    log('visibility_changed');
    // `linkOf` needs only the id, so the project from before the update will do.
    return { project: changed, shareUrl: linkOf(originOf(request), project) };
  });

  // Shared links lead to the hosted website. Here, the app's own page takes its place.
  app.get<ContextRoute>('/contexts/:id', (request, reply) =>
    reply.redirect(`/context/${encodeURIComponent(request.params.id)}`),
  );

  app.post<ContextRoute>('/api/contexts/:id/share-link', async (request) => {
    const { project } = await requireContext(request, 'manage');
    const revokesEquipped = readFields(request.body).revokeEquipped === true;
    // Unlike publishing, this replaces the token each time, and `linkOf` builds the new link from
    // then on.
    sharingOf(project.id).shareToken = randomUUID().slice(0, 8);
    // `usersWhoEquipped` returns a new array, so the loop can remove rows from `equipped` without
    // skipping anybody.
    if (revokesEquipped)
      for (const { email } of usersWhoEquipped(project.id)) revokeAccess(project.id, email);
    return { revokedEquipped: revokesEquipped };
  });
};

export default contextSharing;
