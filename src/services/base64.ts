/** Few enough bytes to be passed as the arguments of a single call. */
const CHUNK_BYTES = 0x4000;

export function bytesToBase64(buffer: ArrayBuffer): string {
  const bytes = new Uint8Array(buffer);
  const chunks = [];
  for (let start = 0; start < bytes.length; start += CHUNK_BYTES)
    chunks.push(String.fromCharCode(...bytes.subarray(start, start + CHUNK_BYTES)));
  return btoa(chunks.join(''));
}

/** Throws if the text isn't base64. */
export function base64ToBytes(base64: string): Uint8Array {
  const binary = atob(base64);
  const bytes = new Uint8Array(binary.length);
  for (let at = 0; at < binary.length; at++) bytes[at] = binary.charCodeAt(at);
  return bytes;
}
