const SCHEME = 'kept:';

/**
 * Returns the address of a file that survives a restart of the app, such as "kept:outgoing/1/0". System addresses don't
 * last: a browser's end with the page, and iOS moves the app's folders at every update.
 */
export function keptAddress(path: string) {
  // A part that is empty, "." or ".." could lead to another file.
  if (path.split('/').some((part) => /^\.{0,2}$/.test(part))) throw new Error(`No file is kept at "${path}"`);
  return SCHEME + path;
}

export const keptPath = (uri: string) => (uri.startsWith(SCHEME) ? uri.slice(SCHEME.length) : null);
