/**
 * Splits a plain `file:` address into names, and resolves "." and "..". Returns null for any other, such as one with a
 * query.
 */
function pathPartsOf(uri: string) {
  const [, path] = /^file:\/\/(\/[^?#\\\p{Cc}]*)$/u.exec(uri) ?? [];
  if (!path) return null;
  const parts: string[] = [];
  try {
    for (const part of decodeURIComponent(path).split('/')) {
      if (part === '..') parts.pop();
      else if (part && part !== '.') parts.push(part);
    }
  } catch {
    return null;
  }
  // On iOS, a path leads to the same file with and without "/private".
  return parts[0] === 'private' ? parts.slice(1) : parts;
}

export function isInFolder(uri: string, folderUri: string) {
  const file = pathPartsOf(uri);
  const folder = pathPartsOf(folderUri);
  if (!file || !folder) return false;
  return file.length > folder.length && folder.every((part, index) => part === file[index]);
}
