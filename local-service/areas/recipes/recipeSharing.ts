// Simulates sharing a recipe, with the page behind its link and its pictures.

import { html, page } from '../../core/page';
import { readFields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { contexts } from '../../records/contexts';
import { type Recipe, recipes } from '../../records/recipes';

/**
 * Checks whether a recipe can be shared, serves the page behind its link, and draws its pictures
 * as SVG. The page needs no session and goes by visibility alone, through `hasLink`. The other two
 * routes look for a session without demanding one, and leave it to `requireRecipe` to decide with
 * the account's id, or with undefined for a signed-out request.
 */
const hasLink = ({ visibility }: Recipe) => visibility === 'public' || visibility === 'unlisted';

/** The recipe editor's colour names don't mean the same in SVG, so brown replaces them. */
const paintOf = (color: string | null) => (color?.startsWith('#') ? color : '#b05a38');

/**
 * Shapes without a `fill` of their own inherit the one set here, so a single colour tints the
 * whole picture. The view box equals the size, so coordinates are in pixels.
 */
const picture = (width: number, height: number, color: string, shapes: ReturnType<typeof html>) =>
  html`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" fill="${color}">${shapes}</svg>`;

/**
 * Different opacities give shades of the one colour. Both waves reach the bottom edge: 240 + 110
 * and 290 + 60 are 350.
 */
const drawCover = (color: string) =>
  picture(
    560,
    350,
    color,
    html`<rect width="560" height="350" opacity=".2"/><circle cx="400" cy="130" r="56" opacity=".6"/>
      <path d="M0 240q70-50 140 0t140 0t140 0t140 0v110H0z" opacity=".5"/><path d="M0 290q70 40 140 0t140 0t140 0t140 0v60H0z"/>`,
  );

const drawWorkflow = (color: string) => {
  // The boxes start at 30, 250 and 470. Each text is centred 80 further right, in the middle of a
  // box 160 wide.
  const steps = ['Gather', 'Think', 'Write'].map(
    (step, index) => html`<rect x="${30 + index * 220}" y="60" width="160" height="80" rx="18"/>
      <text x="${110 + index * 220}" y="108" fill="#fff" font-family="sans-serif" font-size="24" text-anchor="middle">${step}</text>`,
  );
  // The connecting line comes first, because SVG paints in order and the boxes have to cover it.
  return picture(660, 200, color, html`<rect x="100" y="98" width="460" height="4"/>${steps}`);
};

const recipeSharing: Area = (app, service) => {
  const { recipes: recipeTable, requireRecipe } = recipes(service);

  app.post('/api/recipes/share', async (request, reply) => {
    const session = await service.senders.findSession(request);
    const { baked_context_ids } = requireRecipe(readFields(request.body).recipe_id, session?.account.id);
    // Everybody who runs the recipe uses its contexts, so none may be private.
    const blocked_contexts = contexts(service)
      .projects.rows(({ id, visibility }) => visibility === 'private' && !!baked_context_ids?.includes(id))
      .map(({ id, name }) => ({ id, name, reason: 'private' }));
    // The 409 below names each private context, so the app can say which ones stand in the way.
    if (blocked_contexts.length === 0) return { success: true };
    return reply.code(409).send({ error: 'The recipe uses private contexts', blocked_contexts });
  });

  app.get<{ Params: { slug: string } }>('/r/:slug', async ({ params }, reply) => {
    // The link works with the slug or the id. A recipe without a link counts as not found, so the
    // answer doesn't reveal that it exists.
    const recipe = recipeTable.find((row) => [row.slug, row.id].includes(params.slug) && hasLink(row));
    reply.type('text/html; charset=utf-8');
    if (!recipe)
      return reply
        .code(404)
        .send(page('Not available', html`<p>This recipe is private, or there is none.</p>`));
    return page(recipe.title, html`<p>${recipe.description ?? ''}</p><dd>${recipe.prompt_template}</dd>`);
  });

  app.get<{ Querystring: { recipe?: string; kind?: string } }>(
    '/api/recipes/visuals/content',
    async (request, reply) => {
      const session = await service.senders.findSession(request);
      const { color } = requireRecipe(request.query.recipe, session?.account.id);
      // A missing `kind` becomes an empty text, which the map doesn't have, so it ends in the same
      // 404 as an unknown one.
      const draw = new Map([
        ['cover', drawCover],
        ['workflow', drawWorkflow],
      ]).get(request.query.kind ?? '');
      if (!draw) throw new ServiceError(404, 'NOT_FOUND', 'There is no such picture');
      return reply.type('image/svg+xml').send(draw(paintOf(color)).text);
    },
  );
};

export default recipeSharing;
