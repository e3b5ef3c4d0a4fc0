import type { StateCore, Token } from 'markdown-it';

/** Takes the place of "|" within code while the text is parsed. */
const PLACEHOLDER = '\ue07c';

/** Matches lines that contain both "|" and code. */
const LINE = /^(?=.*\|).*`.*$/gm;
/** Matches inline code. */
const CODE = /(?<![`\\])(`+)(?!`).{0,500}?[^`]\1(?!`)/g;
/** Like `CODE`, but also matches code whose closing "`" hasn't arrived yet. */
const UNFINISHED_CODE = new RegExp(`${CODE.source}|(?<![\`\\\\])\`[^\`]*$`, 'g');

const hide = (code: string) => code.replace(/(?<!\\)\|/g, PLACEHOLDER);

/** Hides the "|" in inline code such as `a || b`, where the parser would begin a new table cell. */
export function hidePipesInCode(state: StateCore) {
  const { src, env } = state;
  if (!src.includes('`') || !src.includes('|')) return;
  state.src = src.replace(LINE, (line, at) => {
    const isUnfinished = env.isStreaming && at + line.length >= src.length;
    return line.replace(isUnfinished ? UNFINISHED_CODE : CODE, hide);
  });
}

export function showPipesInCode({ src, tokens }: StateCore) {
  if (src.includes(PLACEHOLDER)) showPipes(tokens);
}

function showPipes(tokens: Token[]) {
  for (const token of tokens) {
    token.content = token.content.replaceAll(PLACEHOLDER, '|');
    if (token.children) showPipes(token.children);
  }
}
