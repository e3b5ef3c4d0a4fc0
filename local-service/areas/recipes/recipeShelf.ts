// Adds sample recipes of other users, and some for a new user, if a test option asks for them.

import { readFields, readList } from '../../core/read';
import type { Area } from '../../core/service';
import { community } from '../../records/community';
import { contexts } from '../../records/contexts';
import { type Recipe, recipes, slugOf } from '../../records/recipes';
import { SAMPLE_ENTERPRISE } from '../account/organisations';
import { ENTERPRISE_RECIPE, OWN_RECIPES, PUBLISHED_RECIPES } from './sampleRecipes';

/**
 * Fills the recipe table with a publisher's samples during set-up, and gives each new user the
 * recipes, favourites and runs that the test options ask for. Everything is inserted through
 * `add`, which supplies a colour and a slug. Favourites and runs pick samples by position, so the
 * order of the sample lists matters.
 */
const COLORS = ['#d97706', '#2563eb', '#059669', '#7c3aed', '#db2777', '#0891b2'];

const recipeShelf: Area = (app, service) => {
  const { recipes: recipeTable, favorites, runs } = recipes(service);
  const { publisher } = community(service);

  // Values in `recipe` replace the default colour and slug, but `user_id` comes last, so a test's
  // own columns can't change the owner. Colours repeat after six: index 6 gets the first again.
  const add = (user_id: string, recipe: Partial<Recipe>, index = 0) =>
    recipeTable.insert({
      color: COLORS[index % COLORS.length],
      slug: slugOf(recipe.title ?? ''),
      ...recipe,
      user_id,
    });

  const published = PUBLISHED_RECIPES.map((recipe, index) =>
    add(publisher.id, { ...recipe, visibility: 'public', trending_score: recipe.use_count }, index),
  );
  add(publisher.id, { ...ENTERPRISE_RECIPE, visibility: 'enterprise', enterprise_id: SAMPLE_ENTERPRISE });

  // The recipe "Passage plan" comes with a sample context of another area, so this waits until all areas have been set
  // up.
  app.addHook('onReady', async () => {
    const charts = contexts(service).projects.rows(({ name }) => name === 'Coastal navigation');
    // The picture's address contains the id, which is only known once the recipe has been
    // inserted.
    for (const { id } of published.filter(({ title }) => title === 'Passage plan')) {
      recipeTable.update((row) => row.id === id, {
        baked_context_ids: charts.map((context) => context.id),
        workflow_image_url: `/api/recipes/visuals/content?recipe=${id}&kind=workflow`,
      });
    }
  });

  service.docs.describeTestUserOption('recipes: true', 'two recipes of the user’s own, and two favourites');
  service.docs.describeTestUserOption(
    'ownRecipes: [{title, …}]',
    'more recipes of the user’s own, with values for columns of the table “recipes”',
  );
  service.onNewUser(({ id: user_id }, options) => {
    for (const [index, recipe] of readList(options.ownRecipes).entries())
      add(user_id, recipeTable.readColumns(readFields(recipe)), index);
    // Because of `??`, `recipes: false` wins over `workspace: true`. Only a missing value falls
    // back to the workspace option.
    if (!(options.recipes ?? options.workspace)) return;
    const own = OWN_RECIPES.map((recipe, index) => add(user_id, recipe, index));
    // These are “Meeting follow-up” and “Weekly harbour report”. The runs below end with the
    // user's own recipe, which makes it the most recent.
    for (const starred of [published[1], own[0]]) favorites.insert({ user_id, recipe_id: starred?.id });
    if (options.workspace)
      for (const run of [published[2], own[0]]) runs.insert({ user_id, recipe_id: run?.id });
  });
};

export default recipeShelf;
