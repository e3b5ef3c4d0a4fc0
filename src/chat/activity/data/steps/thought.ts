/** Phrases that a model writes when it thinks about how to edit a document. */
const EDITING_SIGNS = [
  /Search Block\s+\d/i,
  /Let's target Search Block/i,
  /exact code context/i,
  /selector tag has/i,
  /Wait,\s+(?:in|Let'?s)\b/i,
  /Next,\s+the\s+JS\s+code\s+blocks/i,
  /Let'?s\s+(?:update|see current|keep clean|catch the entire)/i,
  /Action:\s*[a-z][\w -]/i,
  /quote-text/i,
  /SYS\.[A-Z_]+\(/,
  /<!--\s*(?:Action|Interactive Logic Script|Right Column):/i,
  /<(?:section|button|footer|script|select|div|p)\b[^>]*(?:class|style|id)=/i,
  /\bCANVAS_(?:DOC_UPDATE|PATCH|UPDATE|REWRITE)\b/,
  /\[\/?(?:SEARCH|REPLACE|ANCHOR)\b/i,
  /\*\*\* Begin Patch/i,
  /apply_patch/i,
  /patch hunk/i,
  /match the exact/i,
  /targeted edit/i,
];

const FENCED_BLOCK = /```\w*\n[\s\S]*?```/g;
/**
 * The length includes the fences and the language name.
 */
const LONG_BLOCK_CHARS = 120;
const PAGE_WORDS = /\b(?:html|tsx|jsx|selector|container|canvas|search block)\b|\bclass=\w/i;

/** Returns an empty text if the model thinks about how to edit a document. */
export function sanitizeCanvasReasoningForDisplay(text: string) {
  // Counts how many different signs occur, not how often. A single sign isn't enough without a
  // fenced block, as it can also occur in ordinary prose.
  const signCount = EDITING_SIGNS.filter((sign) => sign.test(text)).length;
  const blocks: string[] = text.match(FENCED_BLOCK) ?? [];
  const isEditing =
    signCount >= 2 ||
    (signCount === 1 && blocks.length > 0) ||
    (blocks.some(({ length }) => length >= LONG_BLOCK_CHARS) && PAGE_WORDS.test(text));
  return isEditing ? '' : text;
}

/**
 * Markers are removed before spaces are collapsed, because "a [REDACTED] b" leaves two spaces
 * behind. Inline code must follow a space or the start of the text, and that space is put back by
 * `$1`.
 */
export const readableReasoning = (text: string) =>
  text
    .replace(/\[REDACTED[^\]]*\]/g, '')
    .replace(/\*\*(.+?)\*\*/g, '$1')
    .replace(/(^|\s)`([^`]+)`/g, '$1$2')
    .replace(/[ \t]{2,}/g, ' ')
    .replace(/\n{3,}/g, '\n\n')
    .trim();

/**
 * Blank paragraphs at the end are skipped, and a blank text gives an empty one.
 */
export const latestThought = (text: string) =>
  text
    .split(/\n\s*\n/)
    .findLast((paragraph) => paragraph.trim())
    ?.trim() ?? '';
