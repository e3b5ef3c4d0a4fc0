import { lookUp } from '@/services/parse';

export const ARTIFACT_TYPES = [
  'markdown',
  'html',
  'react',
  'svg',
  'mermaid',
  'javascript',
  'python',
  'code',
] as const;

export type ArtifactType = (typeof ARTIFACT_TYPES)[number];

const typeByLanguage: Record<string, ArtifactType | undefined> = {
  html: 'html',
  svg: 'svg',
  mermaid: 'mermaid',
  markdown: 'markdown',
  md: 'markdown',
  python: 'python',
  py: 'python',
};
const SCRIPTS = ['javascript', 'js', 'typescript', 'ts'];
const SCRIPTS_WITH_MARKUP = ['jsx', 'tsx'];

/** Code with one of these labels is never markdown, even if its comments look like headings. */
const CODE_LANGUAGES = new Set(
  (
    'javascript js typescript ts jsx tsx node deno python py python3 java c cpp csharp cs c# go golang rust rs ' +
    'ruby rb php swift kotlin kt scala perl lua r dart elixir html css scss sass less sql graphql gql yaml yml ' +
    'json jsonc xml toml ini bash sh shell zsh powershell ps1 bat cmd fish dockerfile makefile cmake svg mermaid ' +
    'objective-c objc assembly asm wasm haskell hs ocaml fsharp f# clojure clj erlang erl zig nim solidity sol ' +
    'proto protobuf latex tex diff patch groovy julia matlab vhdl verilog env dotenv gitignore nginx console csv tsv ' +
    'hcl terraform tf docker conf properties nix gdscript'
  ).split(' '),
);

export const isCodeLanguage = (label: string) => CODE_LANGUAGES.has(label.toLowerCase());

/** `language` is the label of the code's fence. */
export function detectArtifactType(language: string | undefined, code: string): ArtifactType {
  const label = language?.trim().split(/\s/, 1)[0]?.toLowerCase() ?? '';
  if (label === 'html' || isPage(label, code)) return 'html';
  if (code.trimStart().startsWith('<svg')) return 'svg';
  const named = lookUp(typeByLanguage, label);
  if (named) return named;

  const isScript = SCRIPTS.includes(label);
  const mayBeReact = isScript || SCRIPTS_WITH_MARKUP.includes(label) || importsReact(code);
  if (mayBeReact && isReactLike(label, code)) return 'react';
  if (isScript) return 'javascript';
  return !isCodeLanguage(label) && looksLikeMarkdown(code) ? 'markdown' : 'code';
}

/** Code and markdown may contain a page, such as one that a Python server returns. They aren't pages themselves. */
function isPage(label: string, code: string) {
  const start = code.search(/<!doctype\s+html|<html[\s>]/i);
  const hasOtherLabel = isCodeLanguage(label) || lookUp(typeByLanguage, label) === 'markdown';
  return start >= 0 && !(hasOtherLabel && code.slice(0, start).trim());
}

// "<>" or "<Menu.Item size={2}>" where an expression begins: neither in a string nor in a type, such as "Promise<User>".
const MARKUP_TAG = /(?:^|\breturn|=>|[(=?]|&&)\s*<(?:[A-Za-z][\w.-]*(?:\s[^<>]*)?)?>/;
// Tells markup from the types in "const first = <T>(items: T[]) => items[0]".
const MARKUP_END = /<\/|\/>/;
const REACT_CALL =
  /\buse(?:State|Effect|Memo|Ref|Reducer|Context)\s*\(|ReactDOM\.createRoot|React\.createElement/;
const COMPONENT =
  /function\s+[A-Z]\w*\s*\(|const\s+[A-Z]\w*\s*[:=]|class\s+[A-Z]\w*\s+extends\s+React\.Component/;

function isReactLike(label: string, code: string) {
  const hasMarkup = MARKUP_TAG.test(code) && MARKUP_END.test(code);
  return (
    importsReact(code) ||
    REACT_CALL.test(code) ||
    (hasMarkup && (COMPONENT.test(code) || SCRIPTS_WITH_MARKUP.includes(label)))
  );
}

function importsReact(code: string) {
  if (/require\(['"]react['"]\)/.test(code)) return true;
  // The "import" has to be on the same line.
  const fromReact = code.search(/\sfrom\s+['"]react(?:\/jsx-runtime)?['"]/);
  return fromReact >= 0 && /import\s/.test(code.slice(code.lastIndexOf('\n', fromReact) + 1, fromReact + 1));
}

// Not `^\s*`, which would take quadratic time for a run of empty lines.
const IMPORT_LINE = /^[^\S\n]*(?:import|export)\s+[\w{*]/m;
const REQUIRE = /require\s*\(\s*['"]/;
const PREPROCESSOR = /^[^\S\n]*#(?:include|define|pragma)\b/m;
const ARROW_BODY = /=>\s*[{(]/;

const CODE_SIGNALS = [
  IMPORT_LINE,
  REQUIRE,
  /\b(?:function|interface|enum|struct)\s+[A-Za-z_]/,
  /\bclass\s+[A-Za-z_]\w*\s*[{(]/,
  /\b(?:const|let|var)\s+\w+\s*[:=]/,
  /\b(?:def|fn|func)\s+\w+\s*\(/,
  PREPROCESSOR,
  ARROW_BODY,
  /^[^\S\n]*(?:public|private|protected|static)\s/m,
];

/** After each of these characters, `^` matches again. A long run of them would take quadratic time. */
const normalizeLineBreaks = (text: string) => text.trim().replace(/\r\n?|[\u2028\u2029]/g, '\n');

export function hasCodeSignals(code: string): boolean {
  const text = normalizeLineBreaks(code);
  return CODE_SIGNALS.some((signal) => signal.test(text));
}

/** `looksLikeMarkdown` weighs these against the signs of markdown. */
const SIGNS_AGAINST_MARKDOWN = [
  IMPORT_LINE,
  /^[^\S\n]*from\s+[\w.]+\s+import\s/m,
  REQUIRE,
  /\b(?:function|interface|enum|trait|impl|struct)\s+[A-Za-z_]/,
  /\bclass\s+[A-Za-z_]\w*\s*(?:extends|implements|[{(])/,
  /\b(?:const|let|var)\s+[A-Za-z_$]\w*\s*[:=]/,
  /\b(?:def|fn|func)\s+[A-Za-z_]\w*\s*\(/,
  PREPROCESSOR,
  ARROW_BODY,
  /^[^\S\n]*\/\/./m,
  /^[^\S\n]*(?:public|private|protected|static)\s+[\w<>]+\s+\w+\s*\(/m,
];

// Headings, tables, tasks, horizontal rules and fences: one is enough, unless there are three signs of code.
const STRONG_SIGNS_OF_MARKDOWN = [
  /^#{1,6}\s+\S/m,
  /^\|[^\n][^\n|]*\|[^\n]*\n\|(?:[^\S\n]*:?-+:?[^\S\n]*\|){2,}/m,
  /^[^\S\n]*[-*+]\s+\[[ xX]\]\s/m,
  /^(?:-{3,}|\*{3,}|_{3,})[^\S\n]*$/m,
  /^```/m,
];
const BULLET = /^[-*+][^\S\n]+\S/gm;
const NUMBER = /^\d+\.[^\S\n]+\S/gm;
// Quotes, bold text, links and pictures: one alone proves nothing, but a picture with a description also counts as a
// link. Links end before the next "[". Otherwise each unclosed one would be read to the end of the text.
const WEAK_SIGNS_OF_MARKDOWN = [
  /^>\s+\S/m,
  /\*\*[^\s*][^*\n]*\*\*/,
  /\[[^[\]\n]+\]\([^[)\s]+\)/,
  /!\[[^[\]\n]*\]\([^[)\s]+\)/,
];

function looksLikeMarkdown(code: string): boolean {
  const text = normalizeLineBreaks(code);
  const comment = text.indexOf('/*');
  const hasBlockComment = comment >= 0 && text.includes('*/', comment + 2);
  const codeScore = SIGNS_AGAINST_MARKDOWN.filter((sign) => sign.test(text)).length + Number(hasBlockComment);
  if (STRONG_SIGNS_OF_MARKDOWN.some((sign) => sign.test(text))) return codeScore < 3;
  if (codeScore > 0) return false;

  const lists = [BULLET, NUMBER].map((item) => text.match(item)?.length ?? 0);
  if (lists.some((length) => length >= 3)) return true;
  const weakSigns = WEAK_SIGNS_OF_MARKDOWN.filter((sign) => sign.test(text)).length;
  return weakSigns + lists.filter((length) => length > 0).length >= 2;
}

/** Whether an artifact of this type runs as soon as it is opened. */
export const runsWhenOpened = (type: ArtifactType) =>
  ['html', 'react', 'svg', 'javascript', 'python'].includes(type);

/** Whether code of this type is worth opening unasked. */
export const isRenderableArtifactType = (type: ArtifactType) =>
  ['html', 'react', 'svg', 'mermaid'].includes(type);
