import type { StateCore, Token } from 'markdown-it';

/** Stands for "|" within code. */
const HIDDEN = '\ue07c';

const LINE = /^(?=.*\|).*`.*$/gm;
const CODE = /(?<![`\\])(`+)(?!`).{0,500}?[^`]\1(?!`)/g;
const GROWING_CODE = new RegExp(`${CODE.source}|(?<![\`\\\\])\`[^\`]*$`, 'g');

const hide = (code: string) => code.replace(/(?<!\\)\|/g, HIDDEN);

/** A table is cut at each "|", so with `a || b` the rest of its row would be lost. */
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
