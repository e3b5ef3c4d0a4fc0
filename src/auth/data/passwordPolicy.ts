export const PASSWORD_MIN_LENGTH = 8;
/**
 * The service ignores everything after this many bytes, so two longer passwords with the same beginning would be equal.
 */
export const PASSWORD_MAX_BYTES = 72;

/** Checks a new password before it is sent. Returns what is wrong with it, or null. */
export function checkPasswordPolicy(password: string): 'too_short' | 'too_long' | 'blank' | null {
  if (password.length < PASSWORD_MIN_LENGTH) return 'too_short';
  if (utf8ByteLength(password) > PASSWORD_MAX_BYTES) return 'too_long';
  return password.trim() === '' ? 'blank' : null;
}

export const utf8ByteLength = (text: string) => new TextEncoder().encode(text).length;
