/*
 * Covers a known key, unknown keys, one without letters or digits, and `toString`, which a plain
 * property lookup would find on `Object.prototype`.
 */
import { getServiceHealthFeatureName } from './serviceHealth.copy';

test.each([
  ['voice', 'Live voice'],
  ['deep_research', 'Deep research'],
  ['toString', 'ToString'],
  ['--', 'Other features'],
])('shows the feature "%s" as "%s"', (feature, name) => {
  expect(getServiceHealthFeatureName('en', feature)).toBe(name);
});
