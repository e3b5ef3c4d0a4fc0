/** Readers for addresses from outside. None of them fails: what can't be read gives null. */

export function parseUrl(text: unknown, base?: string): URL | null {
  try {
    return typeof text === 'string' ? new URL(text, base) : null;
  } catch {
    return null;
  }
}

/** A segment of a path, or a value of a query, without its percent escapes. */
export function decodeUrlPart(text: string): string | null {
  try {
    return decodeURIComponent(text);
  } catch {
    return null;
  }
}

/** The host as people name it, without its "www.". Empty for an address that has none. */
export const siteName = (url: unknown) => parseUrl(url)?.hostname.replace(/^www\./, '') ?? null;
