/*
 * Checks which stored records are accepted, by parsing and then testing owner and age, as the app
 * does when it reads one.
 */
import { isRevealFor, parsePersistedOnboardingReveal } from './reveal';

const reveal = { projects: [], recipes: [], connections: [] };
const record = { version: 1, userId: 'asha', sessionId: 's', createdAt: 1, languageCode: 7, reveal };

// Unchanged, the record is 7,199,999 ms old and still shown; with `createdAt: 0` it reaches
// 7,200,000 and has expired.
test.each([
  [{}, true],
  [{ createdAt: 0 }, false],
  [{ userId: 'ben' }, false],
  [{ version: 2 }, false],
  [{ sessionId: null }, false],
  [{ reveal: { ...reveal, recipes: {} } }, false],
])('a stored reveal with %j is shown again after almost two hours: %s', (changes, isShown) => {
  const stored = parsePersistedOnboardingReveal(JSON.stringify({ ...record, ...changes }));
  expect(stored !== null && isRevealFor(stored, 'asha', 7_200_000)).toBe(isShown);
});
