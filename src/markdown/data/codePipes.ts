import type { StateCore, Token } from 'markdown-it';

/** Replaces "|" within code while the text is parsed. */
const HIDDEN = '\ue07c';

const LINE = /^(?=.*\|).*`.*$/gm;
const CODE = /(?<![`\\])(`+)(?!`).{0,500}?[^`]\1(?!`)/g;
const GROWING_CODE = new RegExp(`${CODE.source}|(?<![\`\\\\])\`[^\`]*$`, 'g');

const hide = (code: string) => code.replace(/(?<!\\)\|/g, HIDDEN);

/**
 * Hides each "|" in inline code from the parser. It would otherwise split a table cell such as `a || b`, and the rest
 * of the row would be lost.
 */
export function hidePipesInCode(state: StateCore) {
  const { src, env } = state;
  if (!src.includes('`') || !src.includes('|')) return;
  state.src = src.replace(LINE, (line, at) => {
    const isGrowing = env.isOpen && at + line.length >= src.length;
    return line.replace(isGrowing ? GROWING_CODE : CODE, hide);
  });
}

export function showPipesInCode({ src, tokens }: StateCore) {
  if (src.includes(HIDDEN)) showPipes(tokens);
}

function showPipes(tokens: Token[]) {
  for (const token of tokens) {
    token.content = token.content.replaceAll(HIDDEN, '|');
    if (token.children) showPipes(token.children);
  }
}
