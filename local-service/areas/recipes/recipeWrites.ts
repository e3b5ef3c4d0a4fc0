// Simulates the routes that create and change a recipe.

import { readFields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { originOf } from '../../records/files';
import { type Recipe, recipes, slugOf } from '../../records/recipes';
import { memberships } from '../account/organisations';

/** Longer than the app goes on loading its lists after a change. */
const COVER_TAKES_MS = 10_000;

const VISIBILITIES = ['private', 'unlisted', 'public', 'team', 'enterprise'];

/**
 * Creating and changing share `readChanges`, so both obey the same rules for title, prompt and
 * audience. It throws before anything is written.
 */
const recipeWrites: Area = (app, service) => {
  const { recipes: recipeTable, requireRecipe, isSharedWith } = recipes(service);

  // The checks look at the merged recipe, not just at what was sent. A change can therefore leave
  // out the title, but can't blank it.
  function readChanges(body: unknown, userId: string, before: Partial<Recipe> = {}) {
    // Without `user_id` here, a request could hand the recipe to another user.
    const protectedColumns = ['user_id', ...(recipeTable.definition.readOnly ?? [])];
    const sent = Object.entries(readFields(body)).filter(([column]) => !protectedColumns.includes(column));
    const recipe = { ...before, ...recipeTable.readColumns(Object.fromEntries(sent)) };
    if (!recipe.title?.trim() || !recipe.prompt_template?.trim()) {
      throw new ServiceError(400, 'INVALID_RECIPE', 'A recipe needs a title and a prompt');
    }
    const { visibility = 'private' } = recipe;
    // An id is kept only if it fits the visibility. Changing a team's recipe to `private` sets
    // `team_id` to null, even if the request still sends it.
    const audience = {
      visibility,
      team_id: (visibility === 'team' && recipe.team_id) || null,
      enterprise_id: (visibility === 'enterprise' && recipe.enterprise_id) || null,
    };
    if (!VISIBILITIES.includes(visibility))
      throw new ServiceError(400, 'INVALID_RECIPE', 'Unknown visibility');
    // This tests the new audience, not the stored one, so nobody can share with a team or
    // enterprise they aren't in.
    if (['team', 'enterprise'].includes(visibility) && !isSharedWith(audience, userId)) {
      throw new ServiceError(403, 'FORBIDDEN', `You don’t belong to this ${visibility}`);
    }
    // A user without a membership has no such restriction.
    if (
      ['public', 'unlisted'].includes(visibility) &&
      memberships(service).get(userId)?.restrict_public_sharing
    ) {
      const code = `${visibility.toUpperCase()}_SHARING_ENTERPRISE_BLOCKED`;
      throw new ServiceError(403, code, 'Public sharing is turned off');
    }
    // `title` is repeated because the check above narrowed its type to a string, which `slugOf`
    // needs.
    return { ...recipe, ...audience, title: recipe.title };
  }

  app.post('/api/recipes', async (request, reply) => {
    const { account } = await service.senders.requireSession(request);
    const fields = readChanges(request.body, account.id);
    // The slug is made once, here. A new title alone doesn't change it later, so shared links go
    // on working.
    const recipe = recipeTable.insert({ ...fields, user_id: account.id, slug: slugOf(fields.title) });
    const cover_image_url = `${originOf(request)}/api/recipes/visuals/content?recipe=${recipe.id}&kind=cover`;
    // The response goes out without a cover, which appears later. `unref` keeps the waiting timer
    // from holding up the end of the process.
    setTimeout(
      () => recipeTable.update(({ id }) => id === recipe.id, { cover_image_url }),
      COVER_TAKES_MS,
    ).unref();
    return reply.code(201).send({ recipe });
  });

  app.patch<{ Params: { id: string } }>('/api/recipes/:id', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const before = requireRecipe(request.params.id, account.id);
    // `requireRecipe` isn't enough here, because users also run other people's recipes through it.
    if (before.user_id !== account.id) throw new ServiceError(403, 'FORBIDDEN', 'This recipe isn’t yours');
    const [recipe] = recipeTable.update(
      ({ id }) => id === before.id,
      readChanges(request.body, account.id, before),
    );
    return { recipe };
  });
};

export default recipeWrites;
