/**
 * Splits a `file:` address into the names of its folders and its file, after resolving "." and "..". Returns null for
 * any other address.
 */
function stepsOf(uri: string) {
  const [, path] = /^file:\/\/(\/[^?#\\\p{Cc}]*)$/u.exec(uri) ?? [];
  if (!path) return null;
  const steps: string[] = [];
  try {
    for (const step of decodeURIComponent(path).split('/')) {
      if (step === '..') steps.pop();
      else if (step && step !== '.') steps.push(step);
    }
  } catch {
    return null;
  }
  // On iOS, a path with and without "/private" leads to the same place.
  return steps[0] === 'private' ? steps.slice(1) : steps;
}

export function isInFolder(uri: string, folderUri: string) {
  const file = stepsOf(uri);
  const folder = stepsOf(folderUri);
  if (!file || !folder) return false;
  return file.length > folder.length && folder.every((step, index) => step === file[index]);
}
