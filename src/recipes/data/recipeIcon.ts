/** The icons that the editor offers, in this order. */
export const RECIPE_ICONS = new Map([
  ['sparkles', '✨'],
  ['zap', '⚡'],
  ['star', '⭐'],
  ['heart', '❤️'],
  ['rocket', '🚀'],
  ['lightbulb', '💡'],
  ['target', '🎯'],
  ['flame', '🔥'],
  ['compass', '🧭'],
  ['gem', '💎'],
  ['crown', '👑'],
  ['trophy', '🏆'],
  ['magic', '🪄'],
  ['wand', '🎊'],
  ['gift', '🎁'],
  ['book', '📚'],
  ['pencil', '✏️'],
  ['code', '💻'],
  ['chart', '📊'],
  ['brain', '🧠'],
  ['sun', '☀️'],
  ['moon', '🌙'],
  ['plant', '🌱'],
  ['rainbow', '🌈'],
  ['cloud', '☁️'],
]);

export const RECIPE_ICON_FALLBACK = '📝';

/** Returns the emoji for a recipe's icon, which is stored as one of these names or as an emoji. */
export function getRecipeIcon(icon: unknown): string {
  const name = typeof icon === 'string' ? icon.trim() : '';
  const isEmoji = name.length > 0 && name.length <= 4;
  return RECIPE_ICONS.get(name.toLowerCase()) ?? (isEmoji ? name : RECIPE_ICON_FALLBACK);
}
