import { settings } from '@/services/settings';

export const recipeShareSlug = (slug: string | null | undefined, id: string) => slug?.trim() || id;

/** The setting is an origin or a bare host. Each build names its own, so one for development never links to production. */
const publicOrigin = () =>
  (settings.publicRecipeHost.includes('://') ? '' : 'https://') +
  settings.publicRecipeHost.replace(/\/+$/, '');

export const recipeShareUrl = (slugOrId: string) => `${publicOrigin()}/r/${slugOrId}?source=share-link`;

export const recipeShareDisplay = (slugOrId: string) =>
  `${publicOrigin().replace(/^.*:\/\//, '')}/r/${slugOrId}`;

/** Whether it opens for anyone who has the link. */
export const canShareRecipeLink = (visibility: unknown) =>
  visibility === 'public' || visibility === 'unlisted';

/** Whether it is shared with anyone at all. */
export const canManageRecipeRecipients = (visibility: unknown) =>
  canShareRecipeLink(visibility) || visibility === 'team' || visibility === 'enterprise';
