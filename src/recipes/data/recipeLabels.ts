const withSpaces = (key: string) => key.replace(/[_-]+/g, ' ');

/** "content_creation" reads "Content Creation". */
export const formatCategoryLabel = (key: string) =>
  withSpaces(key).replace(/\b\w/g, (first) => first.toUpperCase());

export const formatToolkitSlugForDisplay = (slug: string) => formatCategoryLabel(slug.trim()).trim();

export function formatUseCount(count: number) {
  if (count >= 1_000_000) return `${(count / 1_000_000).toFixed(1)}M`;
  return count >= 1000 ? `${(count / 1000).toFixed(1)}K` : String(Math.round(count));
}

export const isValidRecipeId = (id: string) =>
  id === 'new' || /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i.test(id);
