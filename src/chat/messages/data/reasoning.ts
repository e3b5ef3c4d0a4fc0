import { asOneOf } from '@/services/parse';
import { replaceClosed } from '@/turns/data/marks/replaceClosed';

/**
 * The markers that contain the model's thoughts, as in "[REASONING:Let me see]", in the order in which `joinReasoning`
 * joins them. "THINK" stands for tags such as "<think>".
 */
const FORMS = ['REASONING', 'REASONING_CHUNK_B64', 'REASONING_CHUNK', 'THINK'] as const;

export type FoundReasoning = { kind: 'reasoning'; form: (typeof FORMS)[number]; thought: string };

/** Matches a thought up to the first "]" that isn't in a formula, such as "$a[0]$" or "\[x\]". */
const THOUGHT =
  /(?:[^\]$\\]+(?![^\]$\\])|\$[^$\n[\]]*(?:\[[^$\n[\]]*\][^$\n[\]]*)+\$|\\\[[^[\]]*\\\]|[$\\])*/;

const MARKER = new RegExp(
  `\\[(?:(REASONING|REASONING_CHUNK):(${THOUGHT.source})|REASONING_CHUNK_B64:([A-Za-z\\d+/=]+))\\]`,
  'g',
);

export function extractReasoning(text: string, onFound: (found: FoundReasoning) => void): string {
  if (!text.includes('[REASONING')) return text;
  // Like `replace`, but fast if many markers have no end.
  return replaceClosed(text, ']', MARKER, (_, form, thought = '', encoded) => {
    if (encoded)
      onFound({ kind: 'reasoning', form: 'REASONING_CHUNK_B64', thought: decodeReasoningChunk(encoded) });
    else onFound({ kind: 'reasoning', form: asOneOf(FORMS, form) ?? 'REASONING', thought });
    return '';
  });
}

export const joinReasoning = (found: FoundReasoning[]) =>
  FORMS.flatMap((form) => found.filter((piece) => piece.form === form).map(({ thought }) => thought))
    .join('')
    .trim();

/** The service encodes chunks because a "]" in their text would end the marker. */
export function decodeReasoningChunk(base64: string): string {
  let bytes: string;
  try {
    bytes = atob(base64);
  } catch {
    return '';
  }
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(
      Uint8Array.from(bytes, (byte) => byte.charCodeAt(0)),
    );
  } catch {
    // The text isn't UTF-8, so each byte is a character.
    return bytes;
  }
}
