/** Removes blank lines at the start and end of code. The first line keeps its indentation. */
export function trimBlankLines(code: string) {
  const first = code.search(/\S/);
  if (first < 0) return '';
  const start = code.lastIndexOf('\n', first) + 1;
  const end = code.indexOf('\n', code.trimEnd().length);
  return code.slice(start, end < 0 ? undefined : end);
}
