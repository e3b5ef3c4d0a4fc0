/**
 * Some replies contain "\n" and "\t" in place of line breaks and tabs. `normalizeEscapedWhitespace` replaces these, but
 * not in code, in paths such as "C:\new" and in formulas such as "\neq".
 */

/** Matches text without a blank line between the same number of backticks. The limit keeps this fast. */
const INLINE_CODE = /(?<!`)(`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S]){0,2000}?[^`]\1(?!`)/;

/** Matches the beginning of a Windows path: "C:\", "%APPDATA%\" or "\\". "C:\new" is a path, but "C:\nThen" isn't. */
const PATH_START = /(?:(?<=^|[^A-Za-z]|\\[nt])[A-Za-z]:|%\w+%|(?<=^|\s)\\)\\(?!n(?![a-z]))/;
/** Matches up to a space or an empty line ("\n\n"). Only "Program Files" may contain a space. */
const PATH_REST = /(?:Program Files(?: \(x86\))?(?=\\)|(?!\\n\\n)[^\s"<>|*?])*/;

const CODE_OR_PATH = new RegExp(`${INLINE_CODE.source}|${PATH_START.source}${PATH_REST.source}`, 'g');

export function normalizeEscapedWhitespace(prose: string): string {
  if (!/\\[nt]/.test(prose)) return prose;
  let changed = '';
  let position = 0;
  for (const { 0: codeOrPath, index } of prose.matchAll(CODE_OR_PATH)) {
    changed += replaceEscapes(prose.slice(position, index)) + codeOrPath;
    position = index + codeOrPath.length;
  }
  return changed + replaceEscapes(prose.slice(position));
}

/** TeX commands that begin like an escape. They may be outside of formulas. */
const TEX_NAMES =
  'nabla|neg|neq|nexists|nmid|nonumber|not|notin|nu|tan|tanh|tau|text[a-z]*|tfrac|therefore|theta|tilde|times|to|triangle';
const ESCAPE = new RegExp(`\\\\(?!(?:${TEX_NAMES})(?![a-z]))([nt])`, 'g');
const replaceEscapes = (text: string) => text.replace(ESCAPE, (_, letter) => (letter === 'n' ? '\n' : '\t'));
