/** With whom an author may share a recipe. */

import type { RecipeVisibility } from '@/recipes/data/recipeRecord';
import type { Enterprise } from '@/services/user/userInitPayload';
import type { RecipeDraft } from './recipeDraft';

/** The name is that of the enterprise or team. */
export type RecipeVisibilityOption = { value: RecipeVisibility; name?: string; teamId?: string | null };

/**
 * The two fields of a draft that decide which option is shown as chosen.
 */
type Sharing = Pick<RecipeDraft, 'visibility' | 'teamId'>;
type Author = { enterprise?: Enterprise; isAdmin: boolean };

/**
 * Without an enterprise, `isAdmin` decides whether 'public' is offered. With one it has no effect:
 * the enterprise may withhold 'unlisted', and its teams give one option each, told apart by
 * `teamId`.
 */
function sharingOptionsFor({ enterprise, isAdmin }: Author): RecipeVisibilityOption[] {
  if (!enterprise) return isAdmin ? [{ value: 'unlisted' }, { value: 'public' }] : [{ value: 'unlisted' }];
  return [
    { value: 'enterprise', name: enterprise.name },
    ...(enterprise.restrict_public_sharing ? [] : [{ value: 'unlisted' as const }]),
    ...enterprise.teams.map(({ id, name }) => ({ value: 'team' as const, name, teamId: id })),
  ];
}

/** Includes the current visibility of an `edited` recipe, even if its author couldn't choose it now. */
export function visibilityOptions(author: Author, edited?: Sharing): RecipeVisibilityOption[] {
  const options: RecipeVisibilityOption[] = [{ value: 'private' }, ...sharingOptionsFor(author)];
  if (!edited || options.some(({ value }) => value === edited.visibility)) return options;
  // Comes last and has no name. Editing a public recipe without an enterprise or admin rights
  // gives 'private', 'unlisted', 'public'.
  return [...options, { value: edited.visibility, teamId: edited.teamId }];
}

/**
 * A missing `teamId` counts as null, as in a draft without a team. It matters for 'team' alone.
 */
export const isChosen = ({ value, teamId = null }: RecipeVisibilityOption, sharing: Sharing) =>
  value === sharing.visibility && (value !== 'team' || teamId === sharing.teamId);

/**
 * Ids that don't fit the value become null: going from a team to 'private' clears both.
 */
export const sharingOf = ({ value, teamId }: RecipeVisibilityOption, enterprise?: Enterprise) => ({
  visibility: value,
  enterpriseId: ((value === 'enterprise' || value === 'team') && enterprise?.id) || null,
  teamId: (value === 'team' && teamId) || null,
});
