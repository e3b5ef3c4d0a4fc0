/** FNV-1a over UTF-16 units: tells texts apart, and keeps no secret. */
export function hashText(text: string) {
  let sum = 0x811c9dc5;
  for (let at = 0; at < text.length; at++) sum = Math.imul(sum ^ text.charCodeAt(at), 16777619);
  return sum >>> 0;
}
