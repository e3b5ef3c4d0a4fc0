import { firstChangedLine } from './canvasUpdate';
import { replaceLines } from './lineSearch';

// Merges an edit of the assistant with what the user has written since.

type ReviewRebaseResult = {
  /** "current" if only one side has changed the text, "rebased" if both changes were merged. */
  status: 'current' | 'already_applied' | 'rebased' | 'conflict';
  /** The merged text, or in a conflict the current one. */
  code: string;
  changeLine: number | null;
};

/** With `mayReplace`, the suggestion counts where both sides have changed a line, unless lines were added or removed. */
export function rebaseReviewSuggestion(
  base: string | undefined,
  suggestion: string,
  current: string,
  mayReplace = false,
): ReviewRebaseResult {
  const result = (status: ReviewRebaseResult['status'], code = current) => ({
    status,
    code,
    changeLine: firstChangedLine(current, code),
  });
  if (base === undefined || base === current) return result('current', suggestion);
  if (suggestion === current) return result('already_applied');
  if (suggestion === base) return result('current');

  const [baseLines, suggestedLines, currentLines] = [
    base.split('\n'),
    suggestion.split('\n'),
    current.split('\n'),
  ];
  const merge =
    baseLines.length === suggestedLines.length && baseLines.length === currentLines.length
      ? mergeLineByLine
      : mergeRanges;
  const merged = merge(baseLines, suggestedLines, currentLines, mayReplace)?.join('\n');
  if (merged === undefined) return result('conflict');
  return merged === current ? result('already_applied') : result('rebased', merged);
}

function mergeLineByLine(base: string[], suggestion: string[], current: string[], mayReplace: boolean) {
  const isConflict = suggestion.some(
    (line, index) => line !== base[index] && current[index] !== base[index] && current[index] !== line,
  );
  return isConflict && !mayReplace
    ? null
    : suggestion.map((line, index) => (line === base[index] ? (current[index] ?? '') : line));
}

/** Merges changes of one range of lines each, unless these overlap. */
function mergeRanges(base: string[], suggestion: string[], current: string[]) {
  const [suggestedChange, currentChange] = [
    getSingleLineChange(base, suggestion),
    getSingleLineChange(base, current),
  ];
  const isCurrentAbove = currentChange.end <= suggestedChange.start;
  const isCurrentBelow = suggestedChange.end <= currentChange.start;
  // Both are true for two insertions at one line, whose order is unknown. Both are false if the changes overlap.
  if (isCurrentAbove === isCurrentBelow) return null;
  const shift = isCurrentAbove ? current.length - base.length : 0;
  return replaceLines(
    current,
    suggestedChange.start + shift,
    suggestedChange.end - suggestedChange.start,
    suggestedChange.replacement,
  );
}

/** Returns the range of `a` that has to be replaced to get `b`. */
function getSingleLineChange(a: string[], b: string[]) {
  const shorter = Math.min(a.length, b.length);
  let start = 0;
  while (start < shorter && a[start] === b[start]) start++;
  let suffix = 0;
  while (start + suffix < shorter && a.at(-1 - suffix) === b.at(-1 - suffix)) suffix++;
  return { start, end: a.length - suffix, replacement: b.slice(start, b.length - suffix) };
}

// Links to stored files get a new signature with each delivery. That is no change of the text.
const SIGNED = '/storage/v1/object/sign/';
const PUBLIC = '/storage/v1/object/public/';
const WEB_LINK = /https?:\/\/[^\s<>"')]+/g;

const isStored = (link: string) => link.includes(SIGNED) || link.includes(PUBLIC);
/** Turns ".../object/sign/cat.png?token=x" into ".../object/public/cat.png". */
const withoutSignature = (link: string) =>
  isStored(link) ? (link.split('?')[0] ?? '').replace(SIGNED, PUBLIC) : link;
const withoutSignatures = (text: string) => text.replace(WEB_LINK, withoutSignature);

export const isSameExceptSignatures = (a: string, b: string) => withoutSignatures(a) === withoutSignatures(b);

/** Like `rebaseReviewSuggestion`, for a text that a run delivers (`next`). The merged text gets its new signatures. */
export function rebaseDocumentFrame(base: string, next: string, current: string): ReviewRebaseResult {
  const [unsignedBase, unsignedNext, unsignedCurrent] = [
    withoutSignatures(base),
    withoutSignatures(next),
    withoutSignatures(current),
  ];
  if (unsignedCurrent === unsignedBase || unsignedCurrent === unsignedNext)
    return { status: 'current', code: next, changeLine: null };
  const rebase = rebaseReviewSuggestion(unsignedBase, unsignedNext, unsignedCurrent);
  if (rebase.status === 'conflict') return rebase;

  const signedLinks = (next.match(WEB_LINK) ?? []).filter((link) => link.includes(SIGNED));
  const code = rebase.code.replace(
    WEB_LINK,
    (link) => signedLinks.find((other) => withoutSignature(other) === link) ?? link,
  );
  return { ...rebase, code };
}
