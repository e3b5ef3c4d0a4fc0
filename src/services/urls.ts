/** Readers for URLs from outside. None of them throws: what can't be read gives null. */

export function parseUrl(text: unknown, base?: string): URL | null {
  try {
    return typeof text === 'string' ? new URL(text, base) : null;
  } catch {
    return null;
  }
}

/** Decodes the percent escapes in a path segment or in the value of a parameter. */
export function decodeUrlPart(text: string): string | null {
  try {
    return decodeURIComponent(text);
  } catch {
    return null;
  }
}

/** Returns the host without "www.". Empty for a URL that has no host. */
export const siteName = (url: unknown) => parseUrl(url)?.hostname.replace(/^www\./, '') ?? null;
