/*
 * Works out all that is needed to share a recipe, but sends nothing. The same link goes into the
 * message and into the address for each platform, and `useRecipeSharing` picks the one that fits
 * the press.
 */
import { getRecipeIcon } from '../data/recipeIcon';
import type { RecipeRecord } from '../data/recipeRecord';
import { recipeShareSlug, recipeShareUrl } from '../data/recipeShareLinks';
import type { RecipeDetailCopy } from '../recipeDetail.copy';

export type SharedRecipe = Pick<
  RecipeRecord,
  'id' | 'slug' | 'title' | 'description' | 'icon' | 'color' | 'visibility'
>;

export type SocialPlatform = 'twitter' | 'linkedin' | 'facebook' | 'whatsapp' | 'reddit' | 'email';

/**
 * Only the values are encoded, so the names have to be plain. "Tea & tides" becomes
 * `Tea%20%26%20tides`, and its "&" can't start another parameter. Spaces become `%20` and not "+",
 * which mail apps may show as it is in a `mailto:` address.
 */
const address = (base: string, query: Record<string, string>) =>
  `${base}?${Object.entries(query)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')}`;

/** Returns what is needed to share a recipe: its link, a message, and an address for each platform. */
export function describeShare(recipe: SharedRecipe, { text }: RecipeDetailCopy) {
  const { title } = recipe;
  const url = recipeShareUrl(recipeShareSlug(recipe.slug, recipe.id));
  const icon = getRecipeIcon(recipe.icon);
  const post = text('share.text', { icon, title });
  // Used in the message for the device. The email instead leaves the place of a missing
  // description empty. An empty description isn't replaced, as `??` only catches null and
  // undefined.
  const description = recipe.description ?? text('share.defaultDescription');

  const addresses: Record<SocialPlatform, string> = {
    twitter: address('https://x.com/intent/tweet', { text: post, url }),
    linkedin: address('https://www.linkedin.com/sharing/share-offsite/', { url }),
    facebook: address('https://www.facebook.com/sharer/sharer.php', { u: url, quote: post }),
    whatsapp: address('https://wa.me/', { text: `${post} ${url}` }),
    reddit: address('https://www.reddit.com/submit', { url, title: post }),
    email: address('mailto:', {
      subject: text('share.emailSubject', { title }),
      body: text('share.emailBody', { icon, title, description: recipe.description ?? '', url }),
    }),
  };
  return { url, message: `${text('share.nativeMessage', { title, description })}\n${url}`, addresses };
}
