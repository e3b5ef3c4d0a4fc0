// Simulates the routes for "live sources": web pages and files of connected apps that keep a context up to date.
// Nothing is really fetched.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { type Fields, readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { daysAgo, now } from '../../core/time';
import { appConnections } from '../../records/appConnections';
import { findOwnContext } from '../../records/contexts';
import { access, type ContextRoute, oncePerContext } from '../../records/knowledge/access';
import { documents } from '../../records/knowledge/documents';

/**
 * Only the fields that the code itself relies on have types. `last_crawl_at` is missing until the
 * first sync, and the crawl route uses that to recognise a new source.
 */
type Source = Fields & { id: string; name: string; last_crawl_at?: string };

/**
 * The shortest time between two manual syncs of one source: a minute.
 */
const SYNC_PAUSE_MS = 60_000;
const ITEMS_A_PAGE = 4;

/**
 * The id is the title in lower case, such as "crew list". Discovery searches in it and a new
 * source refers to it by `target_id`, so titles have to stay unique.
 */
const DRIVE = [
  ...['Budget', 'Crew list', 'Fuel log', 'Safety drill', 'Sponsors', 'Timetable'].map((title) => ({
    title,
    target_kind: 'file',
  })),
  ...['Contracts', 'Photos'].map((title) => ({ title, target_kind: 'folder' })),
].map((item) => ({ ...item, id: item.title.toLowerCase(), subtitle: 'My drive' }));

/**
 * The first match wins, so the order counts: an address with both "sitemap" and "feed" in it is a
 * sitemap. The patterns test the whole address and are case-sensitive.
 */
const WEB_TYPES = [
  [/sitemap/, 'sitemap'],
  [/rss|feed/, 'rss'],
  [/youtu/, 'youtube'],
] as const;

const liveSources: Area = (app, service) => {
  const { requireContext } = access(service);
  // Each context has its own map from source id to source. Routes change the stored objects in
  // place, so nothing has to be written back.
  const sourcesOf = oncePerContext(service, () => new Map<string, Source>());
  // In the paths that begin with this, `:part` is the source's id.
  const path = '/api/contexts/:id/live-sources';

  // The web page from which the context "Harbour festival" has its sample updates.
  service.addSampleData((account) => {
    const festival = findOwnContext(service, account.id, 'Harbour festival');
    if (!festival) return;
    const id = randomUUID();
    // The key has to equal the `id` field, because the app sends that field back in the path and
    // `requireSource` looks it up as the key.
    sourcesOf(festival.id).set(id, {
      id,
      name: 'Tide times for the harbour',
      url: 'https://www.tides.example/harbour',
      source_category: 'web',
      source_type: 'page',
      schedule_interval: '24h',
      status: 'active',
      last_crawl_at: daysAgo(1),
      total_items_ingested: 1,
      total_items_tracked: 1,
    });
  });

  // Checks the right to edit before it looks for the source, and searches only this context's map.
  // The id of another context's source therefore gives a 404. The result is the stored object, not
  // a copy.
  async function requireSource(request: FastifyRequest<ContextRoute>) {
    const source = sourcesOf((await requireContext(request, 'edit')).project.id).get(request.params.part);
    if (!source) throw new ServiceError(404, 'NOT_FOUND', 'There is no such source');
    return source;
  }

  // The connection has to belong to this user and still be connected. An unknown id and a
  // disconnected app get the same error.
  function requireConnection(userId: string, { connection_id }: Fields) {
    const isOwn = appConnections(service)
      .connectionsOf(userId)
      .some((one) => one.isConnected && one.connectedAccountId === connection_id);
    if (!isOwn) throw new ServiceError(403, 'NOT_CONNECTED', 'This app is not connected');
  }

  app.get<ContextRoute>(path, async (request) => ({
    sources: [...sourcesOf((await requireContext(request, 'edit')).project.id).values()],
  }));

  app.post<ContextRoute>(`${path}/validate`, async (request) => {
    await requireContext(request, 'edit');
    const url = readText(readFields(request.body).url);
    if (!/^https?:/.test(url) || !URL.canParse(url))
      throw new ServiceError(400, 'INVALID_URL', 'This is no web address');
    // An address with the word "missing" simulates a missing page, and "private" one that forbids robots.
    if (url.includes('missing')) return { valid: false, reason: 'The page was not found' };
    const detected_type = WEB_TYPES.find(([pattern]) => pattern.test(url))?.[1] ?? 'page';
    return {
      valid: true,
      detected_type,
      page_count: detected_type === 'page' ? 1 : 12,
      robots_txt_allows: !url.includes('private'),
    };
  });

  app.post<ContextRoute>(`${path}/discovery`, async (request) => {
    const wanted = readFields(request.body);
    requireConnection((await requireContext(request, 'edit')).account.id, wanted);
    // The kind has to match exactly, while the query may be any part of the name: "C" finds the
    // folder "Contracts" but not "Photos".
    const found = DRIVE.filter(
      ({ id, target_kind }) =>
        target_kind === wanted.target_kind && id.includes(readText(wanted.query).toLowerCase()),
    );
    // The cursor is the index of the next item, sent as text. With six files, the first page has
    // items 0 to 3 and the cursor "4". The second page has the last two and null, since 8 is not
    // below 6.
    const start = Number(wanted.cursor ?? 0);
    const end = start + ITEMS_A_PAGE;
    return { items: found.slice(start, end), next_cursor: end < found.length ? String(end) : null };
  });

  app.post<ContextRoute>(path, async (request, reply) => {
    const { account, project } = await requireContext(request, 'edit');
    const { selection, url, source_category, source_type, schedule_interval } = readFields(request.body);
    // Only files of a connected app come with a selection. A web page has just its address and
    // needs no connection.
    if (selection) requireConnection(account.id, readFields(selection));
    // For a web page this finds nothing, and the source is then named after its address.
    const item = DRIVE.find(({ id }) => id === readFields(selection).target_id);
    const source = {
      id: randomUUID(),
      name: item?.title ?? readText(url),
      url,
      source_category,
      source_type,
      schedule_interval,
      source_config: item,
      status: 'active',
    };
    // The source is stored without `last_crawl_at`, so its first sync can follow at once.
    sourcesOf(project.id).set(source.id, source);
    return reply.code(201).send(source);
  });

  // `Object.assign` changes the stored source and returns it, so the response shows the new state.
  app.patch<ContextRoute>(`${path}/:part`, async (request) =>
    Object.assign(await requireSource(request), {
      schedule_interval: readText(readFields(request.body).schedule_interval),
    }),
  );

  app.post<ContextRoute>(`${path}/:part/pause`, async (request) =>
    Object.assign(await requireSource(request), {
      status: readFields(request.body).paused ? 'paused' : 'active',
    }),
  );

  app.post<ContextRoute>(`${path}/:part/crawl`, async (request) => {
    const source = await requireSource(request);
    // Before the first sync, this is false.
    if (Date.now() - Date.parse(source.last_crawl_at ?? '') < SYNC_PAUSE_MS) {
      // A sync 20 seconds after the last one ends here, and one after 60 seconds goes through.
      throw new ServiceError(429, 'MANUAL_CRAWL_RATE_LIMIT', 'This source has just been synced');
    }
    // Only the first sync adds a document, so later ones don't fill the context with duplicates.
    // This has to happen before `last_crawl_at` is set below, or the condition would never be
    // true.
    if (!source.last_crawl_at)
      documents(service).add(request.params.id, {
        name: source.name,
        text: `What ${source.name} says today.`,
      });
    return Object.assign(source, { last_crawl_at: now(), total_items_ingested: 1, total_items_tracked: 1 });
  });

  app.delete<ContextRoute>(`${path}/:part`, async (request, reply) => {
    // The deletion waits for `requireSource`, so it happens only after the check of the rights and
    // only for a known source. Documents that a sync has added stay in the context.
    sourcesOf(request.params.id).delete((await requireSource(request)).id);
    return reply.code(204).send();
  });
};

export default liveSources;
