/*
 * Translates the outcome messages of canvas edits into Spanish, keyed by the full English message.
 * They cover patches, updates, document updates and rewrites, and tell apart edits that were
 * already applied, changed nothing, or were turned down with the document left as it was.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys include typographic characters such as the long dash in 'incomplete — kept', and typing a
 * hyphen there would create a different key. The Spanish values use a colon or semicolon at that
 * point, which is fine because the values are free to differ from the English punctuation.
 */
export default {
  'Canvas patch was already applied.': 'El cambio del lienzo ya se había aplicado.',
  'Canvas patch did not change the document.': 'El cambio del lienzo no modificó el documento.',
  'Canvas update was already applied.': 'La actualización del lienzo ya se había aplicado.',
  'Canvas update did not change the document.': 'La actualización del lienzo no modificó el documento.',
  'Canvas document update was already applied.':
    'La actualización del documento del lienzo ya se había aplicado.',
  'Canvas document update did not change the document.':
    'La actualización del documento del lienzo no lo modificó.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'Se rechazó la actualización del documento del lienzo: el contenido tenía doble escape y habría escrito caracteres de escape en lugar de saltos de línea.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'La reescritura del lienzo parece incompleta; se conservó la versión anterior. Pídela de nuevo para reintentarlo.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'La reescritura del lienzo parece cortada (la transmisión terminó a medias); se conservó la versión anterior. Pídela de nuevo para reintentarlo.',
  'Full rewrite applied.': 'Se aplicó la reescritura completa.',
} satisfies Translation<typeof canvasEditTexts>;
