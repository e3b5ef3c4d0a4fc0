// Simulates the lists of published documents and pages ("artifacts").

import type { FastifyRequest } from 'fastify';
import { html } from '../../core/page';
import { readNumber, readText } from '../../core/read';
import type { Area } from '../../core/service';
import { daysAgo } from '../../core/time';
import { community } from '../../records/community';
import { type PublishedArtifact, publishedArtifacts } from '../../records/publishedArtifacts';
import { memberships } from '../account/organisations';

/**
 * Fills the table of published artifacts with samples, and serves two lists from it: the public
 * one, and one for the signed-in user. The routes only decide which rows belong, by passing a
 * condition to `list`, which does the filtering, sorting and paging. `describe` then turns the
 * rows of one page into the response, and finds the author's name in a public profile or among the
 * names noted when users were created.
 */
type Listing = {
  Querystring: Partial<Record<'offset' | 'limit' | 'sort' | 'category' | 'q' | 'tag' | 'scope', string>>;
};

const PLACES = ['Harbour', 'Island', 'Regatta', 'Ferry'];
const KINDS = [
  { name: 'weather board', type: 'html', category: 'dashboards' },
  { name: 'tide chart', type: 'react', category: 'data_viz' },
  { name: 'knot quiz', type: 'html', category: 'games' },
  { name: 'route map', type: 'mermaid', category: 'diagrams' },
  { name: 'packing list', type: 'markdown', category: 'documents' },
  { name: 'fuel calculator', type: 'python', category: 'tools' },
  { name: 'pennant', type: 'svg', category: 'creative' },
];

/**
 * Four places and seven kinds give 28 samples, with all kinds of one place in a row, so index 7 is
 * “Island weather board”. Each is a day older than the one before. The view counts begin with
 * 1234, 2211, 3188 and 165.
 */
const SAMPLES = PLACES.flatMap((place) =>
  KINDS.map((kind) => ({ ...kind, title: `${place} ${kind.name}` })),
).map(({ title, type, category }, index) => ({
  title,
  type,
  category,
  code: type === 'html' ? html`<h1>${title}</h1><p>Fair winds all day.</p>`.text : title,
  // Any numbers will do, as long as sorting by them changes the order.
  view_count: (index * 977 + 1234) % 4000,
  created_at: daysAgo(index + 1),
}));

const ageInDays = ({ created_at }: PublishedArtifact) => (Date.now() - Date.parse(created_at)) / 86_400_000;

/** The highest score comes first. The default is `trendingScore`. */
const RANKS = new Map<string, (artifact: PublishedArtifact) => number>([
  ['newest', (artifact) => -ageInDays(artifact)],
  ['popular', ({ view_count }) => view_count],
]);
/**
 * Views count for less with age. A day-old sample with 1234 views scores about 617, and one three
 * days old with 3188 views about 797, so the older one comes first. Adding 1 avoids dividing by
 * zero for a new artifact.
 */
const trendingScore = (artifact: PublishedArtifact) => artifact.view_count / (1 + ageInDays(artifact));

const artifactShelf: Area = (app, service) => {
  const artifacts = publishedArtifacts(service);
  const { publisher, publicProfiles } = community(service);
  const names = new Map<string, string>();

  // Indexes 0, 9, 18 and 27 are featured.
  for (const [index, sample] of SAMPLES.entries())
    artifacts.insert({ ...sample, user_id: publisher.id, visibility: 'public', featured: index % 9 === 0 });
  // The public list leaves this one out. It shows up under `shared_with_me`, for users with a
  // membership.
  artifacts.insert({
    user_id: publisher.id,
    title: 'Crew roster',
    category: 'documents',
    visibility: 'enterprise',
  });

  service.docs.describeTestUserOption(
    'publishedArtifacts: 3',
    `3 published artifacts; at most ${SAMPLES.length} are possible`,
  );
  service.onNewUser(({ id, metadata }, options) => {
    names.set(id, readText(metadata.full_name));
    // The option `workspace` asks for the sample data of the ready account.
    const count = readNumber(options.publishedArtifacts, options.workspace === true ? 2 : 0);
    for (const sample of SAMPLES.slice(0, count)) artifacts.insert({ ...sample, user_id: id });
  });

  function describe({ token, title, type, category, view_count, featured, user_id }: PublishedArtifact) {
    const profile = publicProfiles.find(({ id }) => id === user_id);
    // Fields without a value become empty texts, not null.
    const author = {
      displayName: profile?.display_name ?? names.get(user_id) ?? '',
      username: profile?.username ?? '',
      avatarUrl: profile?.avatar_url ?? '',
    };
    return { token, title, type, category, viewCount: view_count, featured, thumbnailUrl: null, author };
  }

  function list({ query }: FastifyRequest<Listing>, isListed: (artifact: PublishedArtifact) => boolean) {
    const { offset = 0, limit = 20, sort = '', category, q = '', tag } = query;
    // An unknown or missing `sort` falls back to trending.
    const rank = RANKS.get(sort) ?? trendingScore;
    // `filter` makes new arrays, so sorting in place doesn't reorder the table.
    const found = artifacts
      .rows(isListed)
      .filter(
        (artifact) => (!category || artifact.category === category) && (!tag || artifact.tags.includes(tag)),
      )
      .filter(({ title }) => title.toLowerCase().includes(q.toLowerCase()))
      .sort((one, other) => rank(other) - rank(one));
    // Values from the address are text, and without `Number`, “20” and “20” would add up to
    // “2020”. With 28 matches, that page has 8 artifacts, and `has_more` is false because 40 isn't
    // below 28.
    const end = Number(offset) + Number(limit);
    return {
      artifacts: found.slice(Number(offset), end).map(describe),
      has_more: end < found.length,
      total: found.length,
    };
  }

  app.get<Listing>('/api/canvas/artifacts/public', async (request) =>
    list(request, ({ visibility }) => visibility === 'public'),
  );

  app.get<Listing>('/api/canvas/artifacts', async (request) => {
    const { id } = (await service.senders.requireSession(request)).account;
    // Any other scope, or none, lists the user's own artifacts, whatever their visibility.
    return request.query.scope === 'shared_with_me'
      ? list(request, ({ visibility }) => visibility === 'enterprise' && memberships(service).has(id))
      : list(request, ({ user_id }) => user_id === id);
  });
};

export default artifactShelf;
