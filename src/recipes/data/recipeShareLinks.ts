import { settings } from '@/services/settings';

export const recipeShareSlug = (slug: string | null | undefined, id: string) => slug?.trim() || id;

/**
 * The setting is an origin or just a host. Each build has its own, so a development build never links to production.
 */
const publicOrigin = () =>
  (settings.publicRecipeHost.includes('://') ? '' : 'https://') +
  settings.publicRecipeHost.replace(/\/+$/, '');

export const recipeShareUrl = (slugOrId: string) => `${publicOrigin()}/r/${slugOrId}?source=share-link`;

/** Without "https://". */
export const recipeShareDisplay = (slugOrId: string) =>
  `${publicOrigin().replace(/^.*:\/\//, '')}/r/${slugOrId}`;

/** Whether anyone with the link can open the recipe. */
export const canShareRecipeLink = (visibility: unknown) =>
  visibility === 'public' || visibility === 'unlisted';

export const canManageRecipeRecipients = (visibility: unknown) =>
  canShareRecipeLink(visibility) || visibility === 'team' || visibility === 'enterprise';
