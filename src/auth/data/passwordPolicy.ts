export const PASSWORD_MIN_LENGTH = 8;
/** The service reads no further: two long passwords that begin alike would be the same. */
export const PASSWORD_MAX_BYTES = 72;

/** Why a new password is refused before it is sent anywhere; null when it may be tried. */
export function checkPasswordPolicy(password: string): 'too_short' | 'too_long' | 'blank' | null {
  if (password.length < PASSWORD_MIN_LENGTH) return 'too_short';
  if (utf8ByteLength(password) > PASSWORD_MAX_BYTES) return 'too_long';
  return password.trim() === '' ? 'blank' : null;
}

export const utf8ByteLength = (text: string) => new TextEncoder().encode(text).length;
