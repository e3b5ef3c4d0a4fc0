import { asRecord, parseJson } from '../parse';

/** Returns the claims of a JSON Web Token without verifying it. Empty if the token can't be read. */
export function tokenClaims(token: string | undefined): Record<string, unknown> {
  const base64 = (token?.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
  try {
    return asRecord(parseJson(atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='))));
  } catch {
    return {};
  }
}
