/*
 * Runs one table of errors through both functions: `classifyFailure` must return the meaning, and
 * `explainFailure` a text that contains the given words. The errors come in the different shapes
 * of the app's API, Supabase's clients and `fetch`.
 */
import { AuthRetryableFetchError } from '@supabase/supabase-js';
import { ApiError } from './apiErrors';
import { classifyFailure, explainFailure } from './failures';
import { NotAuthenticatedError } from './fetchAsUser';
import { DeadlineError } from './requests';

const refusal = (status: number, code: string | null = null) =>
  new ApiError('Refused', { status, text: '', body: {}, code, error: null });
/** A failure as Supabase's table API reports it. */
const ofTables = (code: string) => ({ message: 'TypeError: Network request failed', code, details: '' });

// A 503 is "unclear" rather than "offline", because the service did answer.
test.each([
  [refusal(404), 'gone', 'deleted'],
  [ofTables('PGRST116'), 'gone', 'deleted'],
  [refusal(403), 'notAllowed', 'access'],
  [refusal(403, 'ENTERPRISE_POLICY_BLOCKED'), 'notAllowed', 'organization'],
  [ofTables('42501'), 'notAllowed', 'access'],
  [refusal(401), 'signedOut', 'sign in'],
  [new NotAuthenticatedError(), 'signedOut', 'sign in'],
  [new TypeError('Failed to fetch'), 'offline', 'connection'],
  [new DeadlineError(), 'offline', 'connection'],
  [ofTables(''), 'offline', 'connection'],
  [new AuthRetryableFetchError('Failed to fetch', 0), 'offline', 'connection'],
  [refusal(503), 'unclear', undefined],
  [ofTables('57014'), 'unclear', undefined],
  [new Error('The answer holds no document'), 'unclear', undefined],
  [null, 'unclear', undefined],
])('%s means "%s"', (error, meaning, explanation) => {
  expect(classifyFailure(error)).toBe(meaning);
  // Without expected words, this compares with undefined, so an unclear failure must have no
  // explanation.
  expect(explainFailure(error)).toEqual(explanation && expect.stringContaining(explanation));
});
