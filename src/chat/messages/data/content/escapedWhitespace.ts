/** Inline code: a run of backticks up to the next run of the same length. It ends with its paragraph at the latest. */
const INLINE_CODE = /(?<!`)(`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S]){0,2000}?[^`]\1(?!`)/;

/**
 * "C:\Users\name", "C:\Program Files\nodejs", "%APPDATA%\npm" and "\\server\notes", up to an empty line that follows.
 * "Option C:\nThen" is no path.
 */
const WINDOWS_PATH =
  /(?:(?<=^|[^A-Za-z]|\\[nt])[A-Za-z]:|%\w+%|(?<=^|\s)\\)\\(?!n(?![a-z]))(?:Program Files(?: \(x86\))?(?=\\)|(?!\\n\\n)[^\s"<>|*?])*/;

const MEANT_SO = new RegExp(`${INLINE_CODE.source}|${WINDOWS_PATH.source}`, 'g');

/** Some replies hold line breaks and tabs as "\n" and "\t". In code and in paths they are meant so. */
export function normalizeEscapedWhitespace(prose: string): string {
  if (!/\\[nt]/.test(prose)) return prose;
  let changed = '';
  let position = 0;
  for (const { 0: kept, index } of prose.matchAll(MEANT_SO)) {
    changed += replaceEscapes(prose.slice(position, index)) + kept;
    position = index + kept.length;
  }
  return changed + replaceEscapes(prose.slice(position));
}

/** "\theta" and "\neq" outside of a formula. */
const TEX_NAMES =
  'nabla|neg|neq|nexists|nmid|nonumber|not|notin|nu|tan|tanh|tau|text[a-z]*|tfrac|therefore|theta|tilde|times|to|triangle';
const ESCAPE = new RegExp(`\\\\(?!(?:${TEX_NAMES})(?![a-z]))([nt])`, 'g');
const replaceEscapes = (text: string) => text.replace(ESCAPE, (_, letter) => (letter === 'n' ? '\n' : '\t'));
