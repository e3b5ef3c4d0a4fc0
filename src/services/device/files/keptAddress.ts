const SCHEME = 'kept:';

/**
 * A kept file is known by its path alone. A browser's addresses die with the page, and iOS moves
 * the app's folders at every update: an address of the system would lead nowhere afterwards.
 */
export function keptAddress(path: string) {
  if (path.split('/').some((part) => /^\.{0,2}$/.test(part))) throw new Error(`No file is kept at "${path}"`);
  return SCHEME + path;
}

/** Null for every other kind of address. */
export const keptPath = (uri: string) => (uri.startsWith(SCHEME) ? uri.slice(SCHEME.length) : null);
