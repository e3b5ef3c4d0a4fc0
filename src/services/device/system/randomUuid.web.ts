/** `crypto.randomUUID` is missing on a page without HTTPS. */
export function randomUuid() {
  const digits = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte, at) => {
    // These two bytes also contain the UUID's version, 4, and its variant.
    const completed = at === 6 ? (byte & 0x0f) | 0x40 : at === 8 ? (byte & 0x3f) | 0x80 : byte;
    return completed.toString(16).padStart(2, '0');
  }).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
