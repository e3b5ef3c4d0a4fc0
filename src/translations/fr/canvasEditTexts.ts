/*
 * French result messages for edits applied to a canvas, keyed by the full English sentence. They
 * separate an edit that was already applied from one that changed nothing, and cover updates that
 * were refused or cut short.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Patch, update and document update have near-identical sentences but separate keys, so wording
 * changes should be made across all three. The two rewrite failures also differ: one merely looks
 * incomplete, the other had its stream end early. Both tell the user that the previous version was
 * kept.
 */
export default {
  'Canvas patch was already applied.': 'Le correctif du canevas était déjà appliqué.',
  'Canvas patch did not change the document.': 'Le correctif du canevas n’a pas modifié le document.',
  'Canvas update was already applied.': 'La mise à jour du canevas était déjà appliquée.',
  'Canvas update did not change the document.': 'La mise à jour du canevas n’a pas modifié le document.',
  'Canvas document update was already applied.':
    'La mise à jour du document du canevas était déjà appliquée.',
  'Canvas document update did not change the document.':
    'La mise à jour du document du canevas ne l’a pas modifié.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'La mise à jour du document du canevas a été refusée : son contenu, doublement échappé, aurait inséré des caractères d’échappement à la place des sauts de ligne.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'La réécriture du canevas semble incomplète ; la version précédente est conservée. Redemandez-la pour réessayer.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'La réécriture du canevas semble coupée (le flux s’est interrompu) ; la version précédente est conservée. Redemandez-la pour réessayer.',
  'Full rewrite applied.': 'Réécriture complète appliquée.',
} satisfies Translation<typeof canvasEditTexts>;
