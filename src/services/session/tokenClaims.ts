import { asRecord, parseJson } from '../parse';

/** What a signed token says about itself, unverified. Empty where it can't be read. */
export function tokenClaims(token: string | undefined): Record<string, unknown> {
  const base64 = (token?.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
  try {
    return asRecord(parseJson(atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='))));
  } catch {
    return {};
  }
}
