// Simulates the start of a recipe: fills in variables such as `{{name}}` in its prompt, and returns the contexts to
// attach, of which some are built into the recipe ("baked"). The database calls a context a "project".

import { type Fields, readFields, readList, readText, readTexts } from '../../core/read';
import type { Area } from '../../core/service';
import { contexts } from '../../records/contexts';
import { access, type Project } from '../../records/knowledge/access';
import { recipes } from '../../records/recipes';

/**
 * Turns a recipe's prompt template and the values sent by the app into a finished prompt, and
 * records the run for the list of recent recipes. Contexts chosen as values are collected while
 * the prompt is filled in, so the replacement has to happen before the response lists its
 * attachments. `parseIfText` lets a column or value be either JSON text or already parsed, and
 * turns text that isn't JSON into null, which the callers read as empty.
 */
function parseIfText(value: unknown): unknown {
  try {
    return typeof value === 'string' ? JSON.parse(value) : value;
  } catch {
    return null;
  }
}

/**
 * Picks the fields for the response one by one, so other columns, such as the owner's id, stay out
 * of it.
 */
const describe = ({ id, name, slug, icon, color, document_count }: Project) => ({
  id,
  name,
  slug,
  icon,
  color,
  documentCount: document_count,
});

const recipeRuns: Area = (app, service) => {
  const { recipes: recipeTable, runs, requireRecipe, isSharedWith } = recipes(service);
  const { projects, equipped } = contexts(service);
  const { accessOf, hasEquipped } = access(service);

  app.post<{ Params: { id: string } }>('/api/recipes/:id/use', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const recipe = requireRecipe(request.params.id, account.id);
    const values = readFields(readFields(request.body).variables);
    // Both kinds of attachment are drawn from this list, so a context that the user has no access
    // to is never attached, even if the recipe or the request names it.
    const accessibleContexts = projects.rows((project) => accessOf(account, project) !== null);
    // A set, so that a context used in two slots is attached once.
    const contextsInPrompt = new Set<Project>();

    function fillIn({ name, type, defaultValue }: Fields, field?: string) {
      // Values are looked up by the variable's name, even if the slot in the prompt gives its id.
      // An empty value counts as missing, and the default takes its place.
      const value = readText(values[readText(name)]) || readText(defaultValue);
      if (!value) return '';
      if (type === 'image' || type === 'file') return `the attached ${type}`;
      // `{{place}}` is the location's label, and `{{place.FIELD}}` any other field of it.
      if (type === 'location') return String(readFields(parseIfText(value))[field ?? 'label'] ?? '');
      // If the id belongs to no accessible context, the value itself ends up in the prompt and
      // nothing is attached.
      const project = type === 'project' ? accessibleContexts.find(({ id }) => id === value) : undefined;
      if (project) contextsInPrompt.add(project);
      return project?.name ?? value;
    }
    const variables = readList(parseIfText(recipe.variables)).map(readFields);
    // For `{{place.country}}`, `name` is “place” and `field` is “country”. A slot without a
    // matching variable stays as it is. Because the replacement is a function, a `$` in a user's
    // value has no special meaning.
    const resolved_prompt = recipe.prompt_template.replace(
      /\{\{([^{}.]+)(?:\.(\w+))?\}\}/g,
      (slot, name, field) => {
        const variable = variables.find((candidate) => candidate.name === name || candidate.id === name);
        return variable ? fillIn(variable, field) : slot;
      },
    );

    recipeTable.update(({ id }) => id === recipe.id, {
      use_count: recipe.use_count + 1,
      uses_7d: (recipe.uses_7d ?? 0) + 1,
    });
    // Removing the earlier run first leaves one row for each user and recipe, and puts the new one
    // at the end. The list of recent recipes depends on that order, as it reads the rows
    // backwards.
    runs.remove(({ recipe_id, user_id }) => recipe_id === recipe.id && user_id === account.id);
    runs.insert({ recipe_id: recipe.id, user_id: account.id });

    return {
      resolved_prompt,
      model_id: recipe.mode === 'agent' ? recipe.agent_model_id : recipe.model_id,
      mode: recipe.mode,
      options: recipe.options,
      launch_mode: recipe.output_type === 'live_voice' ? 'live_voice' : 'chat',
      project_attachments: [...contextsInPrompt].map(describe),
      baked_context_attachments: accessibleContexts
        .filter(({ id }) => recipe.baked_context_ids?.includes(id))
        .map((project) => {
          // The user's own context is available at once. One of another user stays
          // `equip_required` until it has been equipped.
          const isCommunity = project.user_id !== account.id;
          // Another user's context must be "equipped" (added to the user's own) before use.
          const canEquip = isCommunity && !hasEquipped(account.id, project.id);
          const availability = canEquip ? 'equip_required' : 'available';
          return {
            ...describe(project),
            isCommunity,
            creatorUsername: project.creator_username,
            availability,
            canEquip,
          };
        }),
    };
  });

  app.get<{ Querystring: { limit?: string } }>('/api/recipes/recent', async (request) => {
    const { account } = await service.senders.requireSession(request);
    // Access is checked again on reading, so a recipe that is no longer shared with the user, or
    // no longer exists, drops out.
    const recent = runs
      .rows(({ user_id }) => user_id === account.id)
      .reverse()
      .flatMap(({ recipe_id, last_used_at }) =>
        recipeTable
          .rows(
            (row) => row.id === recipe_id && (row.user_id === account.id || isSharedWith(row, account.id)),
          )
          .map((recipe) => ({ ...recipe, last_used_at })),
      );
    // The limit applies after that check, so dropped recipes don't use up places.
    return { recipes: recent.slice(0, Number(request.query.limit ?? 10)) };
  });

  app.post('/api/contexts/equip/batch', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const wanted = readTexts(readFields(request.body).project_ids);
    // Going through the table instead of the request drops unknown and inaccessible ids, and
    // counts a repeated id once.
    const ids = projects
      .rows((row) => wanted.includes(row.id) && accessOf(account, row) !== null)
      .map(({ id }) => id);
    // This must come before the inserts, or the new ones would count as equipped already.
    const already_equipped = ids.filter((id) => hasEquipped(account.id, id));
    const added = ids.filter((id) => !already_equipped.includes(id));
    for (const project_id of added) equipped.insert({ user_id: account.id, project_id });
    return { equipped: added, already_equipped };
  });
};

export default recipeRuns;
