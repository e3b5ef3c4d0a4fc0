/*
 * French text for projects attached to a canvas, keyed by the English wording. Short keys such as
 * View are translated for their use here, as 'Affichage', a noun, not a verb.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: 'Projet',
  More: 'Plus',
  View: 'Affichage',
  'Back to document': 'Retour au document',
  'Project files & assets': 'Fichiers et ressources du projet',
  'Local edits are not saved. Review changes':
    'Les modifications locales ne sont pas enregistrées. Vérifiez-les',
  'No projects attached yet.': 'Aucun projet joint.',
  'Untitled project': 'Projet sans titre',
  'Project files could not be loaded. Please retry.':
    'Impossible de charger les fichiers du projet. Veuillez réessayer.',
  'Network error': 'Erreur réseau',
} satisfies Translation<typeof canvasTexts>;
