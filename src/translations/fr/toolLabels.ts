/*
 * French progress labels for tool activity, phrased as nouns ("Lecture", "Recherche") so they need
 * no subject.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'Lecture d’une page web',
  findingActions: 'Recherche des bonnes actions',
  checkingAction: 'Vérification du fonctionnement de l’action',
  checkingConnections: 'Vérification des connexions aux applis',
  runningActions: 'Exécution des actions',
  runningCode: 'Exécution du code',
} satisfies ToolLabelsCopy;
