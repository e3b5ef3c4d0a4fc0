/*
 * Translates the outcome messages of canvas edits into Nigerian Pidgin, using the complete English
 * message as the key. Patches, updates and document updates each have an “already applied” and a
 * “did not change” entry. The remaining entries cover a rejected payload, rewrites that look
 * unfinished and a completed full rewrite.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * A key has to equal the English message character for character, including the long dash and the
 * final full stop. If the English wording changes, the key here must change with it.
 */
export default {
  'Canvas patch was already applied.': 'The canvas patch don already enter.',
  'Canvas patch did not change the document.': 'The canvas patch no change the document.',
  'Canvas update was already applied.': 'The canvas update don already enter.',
  'Canvas update did not change the document.': 'The canvas update no change the document.',
  'Canvas document update was already applied.': 'The canvas document update don already enter.',
  'Canvas document update did not change the document.': 'The canvas document update no change the document.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'We reject the canvas document update — the data get double escape, and e for write escape characters inside the document instead of new lines.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'E be like say the canvas rewrite no complete — we keep the former version. Ask again make we try am.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'E be like say the canvas rewrite cut (the stream stop for middle) — we keep the former version. Ask again make we try am.',
  'Full rewrite applied.': 'The full rewrite don enter.',
} satisfies Translation<typeof canvasEditTexts>;
