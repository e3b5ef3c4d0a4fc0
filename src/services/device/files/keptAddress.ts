const SCHEME = 'kept:';

/**
 * Returns the address of a file that survives a restart of the app, such as "kept:outgoing/1/0". System addresses end
 * with a browser's page, or when an update moves the app's folders on iOS.
 */
export function keptAddress(path: string) {
  // A part that is empty, "." or ".." could lead to another file.
  if (path.split('/').some((part) => /^\.{0,2}$/.test(part))) throw new Error(`No file is kept at "${path}"`);
  return SCHEME + path;
}

export const keptPath = (uri: string) => (uri.startsWith(SCHEME) ? uri.slice(SCHEME.length) : null);
