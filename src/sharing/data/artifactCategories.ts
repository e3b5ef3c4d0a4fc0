/** The categories, in the order in which they are offered. Their labels are in `artifactCategories.copy.ts`. */
export const ARTIFACT_CATEGORIES = {
  dashboards: { icon: '📊' },
  data_viz: { icon: '📈' },
  tools: { icon: '🧰' },
  games: { icon: '🎮' },
  diagrams: { icon: '🗺️' },
  documents: { icon: '📄' },
  landing_pages: { icon: '🚀' },
  components: { icon: '🧱' },
  tutorials: { icon: '🎓' },
  creative: { icon: '🎨' },
  other: { icon: '✨' },
} as const;

export type ArtifactCategory = keyof typeof ARTIFACT_CATEGORIES;

/**
 * `Object.keys` returns plain strings in the order of definition, so the cast restores the type
 * and the order above is kept.
 */
export const ARTIFACT_CATEGORY_KEYS = Object.keys(ARTIFACT_CATEGORIES) as readonly ArtifactCategory[];

/** Words in an artifact's title or code that suggest its category. The first match counts. */
const CATEGORY_WORDS: [RegExp, ArtifactCategory][] = [
  [/\b(dashboard|kpi|metric|analytics)\b/, 'dashboards'],
  [/\b(chart|graph|plot|histogram|scatter|bar\s*chart|d3|recharts)\b/, 'data_viz'],
  [/\b(game|puzzle|tetris|snake|pong|chess|maze|quiz)\b/, 'games'],
  [/\b(landing|hero|pricing|testimonial|cta|marketing)\b/, 'landing_pages'],
  [/\b(calculator|converter|generator|picker|timer|stopwatch|counter)\b/, 'tools'],
  [/\b(tutorial|lesson|walkthrough|how[- ]to)\b/, 'tutorials'],
];
/**
 * Tested against the title as typed, hence the `i` flag. The patterns above need none, as their
 * text is lower-cased first.
 */
const TUTORIAL_TITLE = /\b(tutorial|how[- ]to|guide|walkthrough|lesson)\b/i;
const SEARCHED_CODE_LENGTH = 4000;

/**
 * The type alone decides for the first four. For the others, words come first and the type is only
 * the fallback: a `react` artifact that mentions a quiz is suggested as a game.
 */
export function suggestArtifactCategory(type: string, title: string, code: string): ArtifactCategory {
  if (type === 'mermaid') return 'diagrams';
  if (type === 'svg') return 'creative';
  if (type === 'markdown') return TUTORIAL_TITLE.test(title) ? 'tutorials' : 'documents';
  if (type === 'python') return 'tools';

  // The line break keeps the last word of the title apart from the first word of the code, as `\b`
  // needs.
  const text = `${title}\n${code.slice(0, SEARCHED_CODE_LENGTH)}`.toLowerCase();
  // The order of the list decides, not the position in the text: "KPI overview" with "chart" in
  // its code gives `dashboards`.
  const match = CATEGORY_WORDS.find(([words]) => words.test(text));
  if (match) return match[1];
  if (type === 'react') return 'components';
  return type === 'html' ? 'landing_pages' : 'other';
}
