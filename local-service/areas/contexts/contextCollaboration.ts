// Simulates the routes for working together on a context, such as comments, and for the updates about its live sources.
// The database calls a context a "project".

import { randomUUID } from 'node:crypto';
import { type Fields, readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { daysAgo, now } from '../../core/time';
import { findOwnContext } from '../../records/contexts';
import { access, type ContextRoute, nameOf, oncePerContext } from '../../records/knowledge/access';
import { documents } from '../../records/knowledge/documents';

/**
 * Only `id` and `status` have fixed types, because the routes below search and filter by them. The
 * other fields pass through to the app as they are.
 */
type Update = Fields & { id: string; status: string };

/**
 * A function rather than a constant, so that each call makes new arrays. With one shared object, a
 * comment on one context would show up on the others.
 */
const newCollaboration = () => ({
  comments: [] as Fields[],
  updates: [] as Update[],
  /** Changes by members that wait for a review. */
  suggestions: [] as Fields[],
  /** Requests to others for files. */
  requests: [] as Fields[],
  // Which changes the user is told of: "none", "important" ones, or all.
  level: 'none',
});

/**
 * Runs once for each sample account, so ids and times are fresh each time. `programme` may be
 * missing when the context has no documents, and the ids and names taken from it are then
 * undefined.
 */
const pastUpdates = (programme?: { id: string; name: string }): Update[] => [
  {
    id: randomUUID(),
    kind: 'change',
    status: 'new',
    importance: 'high',
    title: 'The rowing race starts an hour later',
    before_text: 'High water at 14:05',
    after_text: 'High water at 15:10',
    why: 'The race needs high water at the breakwater.',
    quote: 'Corrected times for Saturday: high water at 15:10.',
    url: 'https://www.tides.example/harbour',
    outdated_documents: [{ id: programme?.id, name: programme?.name }],
    created_at: daysAgo(1),
  },
  {
    id: randomUUID(),
    kind: 'briefing',
    status: 'seen',
    title: 'The week before the festival',
    document_id: programme?.id,
    created_at: daysAgo(3),
  },
];

const contextCollaboration: Area = (app, service) => {
  const { requireContext, hasRight, sharingOf } = access(service);
  // The routes below read and change this one object for a context, so a comment that is posted
  // shows up in the next list.
  const collaborationOf = oncePerContext(service, newCollaboration);

  service.addSampleData((account) => {
    // Found by name, so renaming this context in `contextLists` would leave the account without
    // the sample comments and updates.
    const festival = findOwnContext(service, account.id, 'Harbour festival');
    if (!festival) return;
    const actor = { name: 'Ines Varga' };
    const answer = {
      id: randomUUID(),
      author: { name: nameOf(account) },
      body: 'Yes, until midnight.',
      createdAt: daysAgo(1),
    };
    // Events live with the context's sharing data, not in the collaboration object. The activity
    // route reads them from there.
    sharingOf(festival.id).events.push({
      id: randomUUID(),
      actionType: 'comment_added',
      createdAt: daysAgo(2),
      actor,
    });
    // Fills the existing object instead of replacing it, because the routes get that same object
    // from `collaborationOf`. The context's first document stands for the programme in the sample
    // updates.
    Object.assign(collaborationOf(festival.id), {
      level: 'important',
      updates: pastUpdates(documents(service).documentsOf(festival.id)[0]),
      suggestions: [{ id: randomUUID() }],
      requests: [{ status: 'open', pendingCount: 2 }],
      comments: [
        {
          id: randomUUID(),
          author: actor,
          body: 'Does the permit cover the lanterns?',
          createdAt: daysAgo(2),
          resolvedAt: daysAgo(1),
          reactions: [{ emoji: '👍', count: 2, reacted: true }],
          replies: [answer],
        },
      ],
    });
  });

  // Pairs the last part of the path with the member to return, which is also the key in the reply.
  // `follow` answers with `{ level: ... }`, and `file-requests` with `{ requests: [...] }`. `as
  // const` keeps the member names as literal types, so they can index the collaboration object.
  for (const [path, member] of [
    ['comments', 'comments'],
    ['suggestions', 'suggestions'],
    ['file-requests', 'requests'],
    ['follow', 'level'],
  ] as const) {
    app.get<ContextRoute>(`/api/projects/:id/${path}`, async (request) => ({
      [member]: collaborationOf((await requireContext(request)).project.id)[member],
    }));
  }

  // Takes events from the front of the list, 20 of them if the request sets no limit.
  app.get<ContextRoute<'limit'>>('/api/projects/:id/activity', async (request) => ({
    events: sharingOf((await requireContext(request)).project.id).events.slice(
      0,
      Number(request.query.limit ?? 20),
    ),
  }));

  app.post<ContextRoute>('/api/projects/:id/comments', async (request, reply) => {
    const { account, project, log } = await requireContext(request);
    const comment = {
      id: randomUUID(),
      author: { name: nameOf(account) },
      body: readText(readFields(request.body).body),
      createdAt: now(),
    };
    // Added at the front, so the newest comment comes first in the list.
    collaborationOf(project.id).comments.unshift(comment);
    log('comment_added');
    return reply.code(201).send({ comment });
  });

  app.get<ContextRoute>('/api/contexts/:id/watch', async (request) => {
    const { account, project } = await requireContext(request);
    const { updates } = collaborationOf(project.id);
    // There is no separate flag for watching: a context counts as watched when it has at least one
    // update. One without updates gets this 404.
    if (updates.length === 0) throw new ServiceError(404, 'NOT_WATCHED', 'This context is not watched');
    // For the two sample updates, one "new" and one "seen", `unreadCount` is 1 and both are
    // listed. An update marked "not_useful" is left out of the list and of the unread count.
    return {
      watch: { status: 'active', tell: 'important' },
      unreadCount: updates.filter(({ status }) => status === 'new').length,
      canEdit: hasRight(account, project, 'edit'),
      skippedCount: 4,
      updates: updates.filter(({ status }) => status !== 'not_useful'),
    };
  });

  app.post<ContextRoute>('/api/contexts/:id/updates', async (request) => {
    const { updates } = collaborationOf((await requireContext(request, 'edit')).project.id);
    // Changes the stored updates in place, so the next watch request counts none as unread.
    // Updates with another status, such as "not_useful", keep it.
    for (const update of updates) if (update.status === 'new') update.status = 'seen';
    return { success: true };
  });

  app.patch<ContextRoute>('/api/contexts/:id/updates/:part', async (request) => {
    // `part` in the path is the update's id. It is looked up only within this context, so an id
    // from another context gives a 404.
    const update = collaborationOf((await requireContext(request, 'edit')).project.id).updates.find(
      ({ id }) => id === request.params.part,
    );
    if (!update) throw new ServiceError(404, 'NOT_FOUND', 'There is no such update');
    // The status is stored as sent. With "not_useful" the update disappears from the watch list
    // but stays stored, so the context still counts as watched even if nothing is left to show.
    update.status = readText(readFields(request.body).status);
    return { success: true };
  });
};

export default contextCollaboration;
