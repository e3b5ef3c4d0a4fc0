/*
 * Checks which category is suggested for an artifact's type, title and code.
 */
import { suggestArtifactCategory } from './artifactCategories';

// "Metrics" isn't the whole word "metric", so that row falls back to its type. The "counter"
// behind 4000 spaces lies beyond the searched code.
test.each([
  ['markdown', 'Sales dashboard', 'how to', 'documents'],
  ['markdown', 'Setup Guide', '', 'tutorials'],
  ['python', 'Snake', '', 'tools'],
  ['html', 'KPI overview', 'chart', 'dashboards'],
  ['html', 'Metrics Guide', '', 'landing_pages'],
  ['html', '', 'barchart', 'data_viz'],
  ['react', '', 'chart.js', 'data_viz'],
  ['react', '', `${' '.repeat(4000)}counter`, 'components'],
  ['javascript', 'Snake', '', 'games'],
  ['code', 'Query', '', 'other'],
])('case %#: a %s artifact titled "%s"', (type, title, code, category) => {
  expect(suggestArtifactCategory(type, title, code)).toBe(category);
});
