/*
 * French texts for context errors, instruction templates and their sample sentences, keyed by the
 * English wording.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The two sample sentences use the familiar imperative ("Indique", "Écris") because they are
 * worded as instructions to be followed, unlike the "vous" forms that address the user in other
 * tables. The {{p0}} marker must remain in the add-instruction text.
 */
export default {
  'Failed to publish project': 'Impossible de publier le projet',
  'Failed to reprocess document': 'Impossible de retraiter le document',
  'Failed to delete context': 'Impossible de supprimer le contexte',
  'Failed to save output to context': 'Impossible d’enregistrer le résultat dans le contexte',
  'Failed to add chat to context': 'Impossible d’ajouter la discussion au contexte',
  TEMPLATES: 'EXEMPLES',
  'Define abbreviations': 'Définir les abréviations',
  'Units & currency': 'Unités et devise',
  'Tone & audience': 'Ton et public',
  'Report every price in USD.': 'Indique tous les prix en USD.',
  'Write for a technical audience; keep sentences short.':
    'Écris pour un public technique, avec des phrases courtes.',
  'Add instruction: {{p0}}': 'Ajouter l’instruction : {{p0}}',
} satisfies Translation<typeof contextTexts>;
