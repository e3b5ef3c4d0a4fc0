import type { MediaSource } from '@/services/links/links';
import { type AuthSession, setCachedSession } from '@/services/session/session';

/** For tests: a link that the chat's owner may renew. */
export const PRIVATE = 'https://s.test/storage/v1/object/sign/branch-assets/swell?token=old';

/** For tests: what stands in for the screen's access to media. */
export const sourceFor = (uri: string): MediaSource =>
  uri.includes('protected') ? { uri, headers: { Authorization: 'Bearer token' } } : { uri };

/** For tests: signs somebody in, and lets the service answer each request for a fresh link. */
export function answerWithLinks(...tokens: (string | null)[]) {
  setCachedSession({ access_token: 'token', user: { id: 'maya' } } as AuthSession);
  return jest.spyOn(globalThis, 'fetch').mockImplementation(async (endpoint) => {
    const token = tokens.shift();
    const url = token ? PRIVATE.replace('old', token) : String(endpoint);
    return { status: token ? 200 : 404, url, headers: new Headers() } as Response;
  });
}
