/** FNV-1a over UTF-16 units. Good for telling texts apart, but not for keeping secrets. */
export function hashText(text: string) {
  let sum = 0x811c9dc5;
  for (let at = 0; at < text.length; at++) sum = Math.imul(sum ^ text.charCodeAt(at), 16777619);
  return sum >>> 0;
}
