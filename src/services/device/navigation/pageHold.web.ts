const sources = new Set<unknown>();
const askFirst = (event: Event) => event.preventDefault();

/** As long as a source holds it, the browser asks before it closes the page or loads it anew. */
export function holdPage(source: unknown, isHeld: boolean) {
  if (isHeld) sources.add(source);
  else sources.delete(source);
  if (sources.size > 0) window.addEventListener('beforeunload', askFirst);
  else window.removeEventListener('beforeunload', askFirst);
}
