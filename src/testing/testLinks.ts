import type { MediaSource } from '@/services/links/links';
import { type AuthSession, setCachedSession } from '@/services/session/session';

/** For tests: a private link, which the chat's owner may renew. */
export const PRIVATE = 'https://s.test/storage/v1/object/sign/branch-assets/swell?token=old';

/** For tests: replaces the screen's access to protected media. */
export const sourceFor = (uri: string): MediaSource =>
  uri.includes('protected') ? { uri, headers: { Authorization: 'Bearer token' } } : { uri };

/** For tests: signs a user in, and makes the service respond to each request for a fresh link with the next token. */
export function answerWithLinks(...tokens: (string | null)[]) {
  setCachedSession({ access_token: 'token', user: { id: 'maya' } } as AuthSession);
  return jest.spyOn(globalThis, 'fetch').mockImplementation(async (endpoint) => {
    const token = tokens.shift();
    const url = token ? PRIVATE.replace('old', token) : String(endpoint);
    return { status: token ? 200 : 404, url, headers: new Headers() } as Response;
  });
}
