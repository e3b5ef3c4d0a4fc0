/**
 * Turns a text into a short base-36 fingerprint. Different texts can share one.
 */
export function djb2(text: string): string {
  let hash = 5381;
  for (let index = 0; index < text.length; index++) hash = (hash * 33 + text.charCodeAt(index)) >>> 0;
  return hash.toString(36);
}

export const digest = (text: string) => `${text.length}-${djb2(text)}`;
