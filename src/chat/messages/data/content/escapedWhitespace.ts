/** Inline code: a run of backticks up to the next run of the same length. It ends with its paragraph at the latest. */
const INLINE_CODE = /(?<!`)(`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S]){0,2000}?[^`]\1(?!`)/g;

/** Some replies hold line breaks and tabs as "\n" and "\t". In code they are meant so. */
export function normalizeEscapedWhitespace(prose: string): string {
  if (!/\\[nt]/.test(prose)) return prose;
  let changed = '';
  let position = 0;
  for (const { 0: code, index } of prose.matchAll(INLINE_CODE)) {
    changed += replaceEscapes(prose.slice(position, index)) + code;
    position = index + code.length;
  }
  return changed + replaceEscapes(prose.slice(position));
}

const replaceEscapes = (text: string) => text.replaceAll('\\n', '\n').replaceAll('\\t', '\t');
