// Simulates the routes for contexts of other users, which the user can mark as a favourite or add to their own
// ("equip"). The database calls a context a "project".

import type { Account } from '../../core/accounts';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { community } from '../../records/community';
import { contexts } from '../../records/contexts';
import {
  access,
  type ContextRoute,
  nameOf,
  oncePerContext,
  type Project,
} from '../../records/knowledge/access';
import { describeDocument, documents } from '../../records/knowledge/documents';
import { numberedNotes } from '../../records/knowledge/samples';

/**
 * The page size for the documents of one opened context. The community list takes its size from
 * `limit` instead.
 */
const DOCUMENTS_A_PAGE = 10;

/**
 * Query values arrive as text, so the handler converts `offset` and `limit` with `Number` before
 * it adds them.
 */
type Listing = {
  Querystring: Partial<
    Record<'offset' | 'limit' | 'category' | 'search' | 'favorites' | 'sort' | 'scope', string>
  >;
};

const communityContexts: Area = (app, service) => {
  const { projects, equipped } = contexts(service);
  const { publisher, publicProfiles } = community(service);
  const { requireContext, describe, accessOf, hasEquipped, users } = access(service);
  const store = documents(service);
  // Holds the ids of the users who marked a context as a favourite. The factory makes a new set,
  // so contexts don't share one.
  const favoritedBy = oncePerContext(service, () => new Set<string>());

  // `values` is spread last, so a sample could override the publisher or the visibility set before
  // it.
  const publish = (values: Partial<Project>, documentCount: number) => {
    const { id } = projects.insert({
      user_id: publisher.id,
      creator_username: publisher.username,
      visibility: 'public',
      ...values,
    });
    store.add(id, ...numberedNotes(documentCount));
    return id;
  };
  // The id is kept because new users with sample data have this context equipped from the start.
  // The contract sample below needs no such link, so its id is dropped.
  const sampleContextId = publish(
    {
      name: 'Coastal navigation',
      icon: '🧭',
      tagline: 'Charts, tides and lights, explained',
      description: 'Notes from twenty seasons of teaching day skippers.',
      category: 'education',
      tags: ['sailing', 'tides'],
      source_visibility: 'open',
    },
    12,
  );
  publish({ name: 'Charter contracts', icon: '📝', category: 'legal' }, 3);

  service.onNewUser(({ id: user_id }, options) => {
    // The option `workspace` asks for the sample data of the ready account.
    if (options.contexts ?? options.workspace) equipped.insert({ user_id, project_id: sampleContextId });
  });

  // Builds a context as one viewer sees it. `is_equipped` and `is_favorited` depend on `account`,
  // while `equip_count` counts the users who have equipped it, whoever is looking.
  function card(account: Account, project: Project) {
    // The publishers of the samples have no account, only a public profile.
    const owner = users.get(project.user_id);
    return {
      ...describe(account, project),
      author: owner
        ? { display_name: nameOf(owner) }
        : publicProfiles.find(({ id }) => id === project.user_id),
      equip_count: equipped.rows(({ project_id }) => project_id === project.id).length,
      is_equipped: hasEquipped(account.id, project.id),
      is_favorited: favoritedBy(project.id).has(account.id),
    };
  }

  app.get('/api/contexts/equipped', async (request) => {
    const { account } = await service.senders.requireSession(request);
    // Having equipped a context isn't enough: the user must still have access to it. If access
    // ends, the context leaves this list although its row in `equipped` stays.
    const equippedProjects = projects.rows(
      (project) => hasEquipped(account.id, project.id) && accessOf(account, project) !== null,
    );
    return { equipped: equippedProjects.map((project) => ({ project_id: project.id, project })) };
  });

  app.get<Listing>('/api/contexts/community', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const { offset = 0, limit = 20, category, search = '', favorites, sort, scope } = request.query;
    // The search looks at names only, and an empty search matches every name. The category and
    // favourite filters run after `card`, because `is_favorited` exists only on its result.
    // Sorting by date comes first for a reason: JavaScript's sort is stable, so contexts with
    // equally many documents stay newest first after the sort by size.
    const found = projects
      .rows((project) =>
        // Lists what colleagues have shared with the whole organisation.
        scope === 'shared_with_me'
          ? project.visibility === 'enterprise' &&
            project.user_id !== account.id &&
            accessOf(account, project) !== null
          : project.visibility === 'public',
      )
      .filter(({ name }) => name.toLowerCase().includes(search.toLowerCase()))
      .sort((one, other) => other.created_at.localeCompare(one.created_at))
      .map((project) => card(account, project))
      .filter(
        (context) => (!category || context.category === category) && (!favorites || context.is_favorited),
      );
    // By default, the largest contexts come first, not the newest.
    if (sort !== 'newest') found.sort((one, other) => other.document_count - one.document_count);
    // With 45 matches, an offset of 20 and a limit of 20, `end` is 40: the page holds items 20 to
    // 39 and `has_more` is true. At offset 40 `end` is 60, so `has_more` is false.
    const end = Number(offset) + Number(limit);
    return { contexts: found.slice(Number(offset), end), has_more: end < found.length };
  });

  app.get<ContextRoute<'docCursor'>>('/api/contexts/:id', async (request) => {
    const { account, project, seesDocuments } = await requireContext(request);
    // A user who may not see the documents gets an empty list and no cursor, but `documents_total`
    // still gives the context's count.
    const visible = seesDocuments ? store.documentsOf(project.id) : [];
    // The cursor is the index of the next document, as text. With 12 documents the first page
    // returns the cursor "10". The second starts at 10, has two documents and returns null.
    const start = Number(request.query.docCursor ?? 0);
    const end = start + DOCUMENTS_A_PAGE;
    return {
      ...card(account, project),
      is_owner: project.user_id === account.id,
      can_view_sources: seesDocuments,
      documents: visible.slice(start, end).map(describeDocument),
      documents_total: project.document_count,
      documents_next_cursor: end < visible.length ? String(end) : null,
    };
  });

  app.post<ContextRoute>('/api/contexts/:id/equip', async (request) => {
    const { account, project } = await requireContext(request);
    // Owners have their context already, so equipping it is refused before any row changes.
    if (project.user_id === account.id)
      throw new ServiceError(400, 'OWN_CONTEXT', 'This context is your own');
    // A second request removes the context again.
    const removed = equipped.remove(
      ({ user_id, project_id }) => user_id === account.id && project_id === project.id,
    );
    // `removed` decides both the change and the answer. An empty result means that the context
    // wasn't equipped, so a row is added and the reply says true. Otherwise the removal was the
    // whole change and the reply says false.
    if (removed.length === 0) equipped.insert({ user_id: account.id, project_id: project.id });
    return { is_equipped: removed.length === 0 };
  });

  app.post<ContextRoute>('/api/contexts/:id/favorite', async (request) => {
    const { account, project } = await requireContext(request);
    const userIds = favoritedBy(project.id);
    // `delete` on a set returns true only if the id was there. One request therefore either takes
    // the favourite away or adds it, and the reply reads the final state from the set.
    if (!userIds.delete(account.id)) userIds.add(account.id);
    return { is_favorited: userIds.has(account.id) };
  });
};

export default communityContexts;
