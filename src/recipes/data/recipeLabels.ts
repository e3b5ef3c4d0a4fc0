const WORD_START = /(?<![\p{L}\p{M}\p{N}'’])\p{L}/gu;

/** "content_creation" gives "Content Creation". */
export const formatKeyLabel = (key: string) =>
  key
    .replace(/[_-]+/g, ' ')
    .trim()
    .replace(WORD_START, (first) => first.toUpperCase());

/**
 * The editor stores its own names, such as "Coding" and "Education", for the categories that the marketplace calls
 * "coding" and "learning". Returns the marketplace's name.
 */
export const categoryIdOf = (stored: string) => (stored === 'Education' ? 'learning' : stored.toLowerCase());

/** Returns all names under which recipes of this category may be stored. */
export const storedCategories = (id: string) => [id, id === 'learning' ? 'Education' : formatKeyLabel(id)];

export function formatUseCount(count: number) {
  if (count >= 1_000_000) return `${(count / 1_000_000).toFixed(1)}M`;
  return count >= 1000 ? `${(count / 1000).toFixed(1)}K` : String(Math.round(count));
}

/** Accepts a UUID, or "new" for a new recipe. */
export const isValidRecipeId = (id: string) =>
  id === 'new' || /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i.test(id);
