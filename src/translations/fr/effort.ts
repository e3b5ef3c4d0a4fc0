/*
 * French copy for choosing how much work goes into each answer. Labels and hints share the same
 * four level keys, so one level identifier finds both its name and its explanation. Notices exist
 * for only two of those levels, and the route count is built by a function.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * Inside notice, gotIt and dismiss are button texts sitting beside the level entries, so its keys
 * can't be treated as a list of levels. The notice titles repeat the names from labels; renaming a
 * level means changing both.
 */
export default {
  title: 'Effort',
  subtitle: 'Quel travail consacrer à chaque réponse ?',
  labels: { savings: 'Économie', balanced: 'Équilibré', quality: 'Qualité', custom: 'Personnalisé' },
  hints: {
    savings: 'Des modèles légers et rapides, qui consomment le moins',
    balanced: 'Des modèles compétents pour le quotidien',
    quality: 'Les modèles les plus puissants, pour les tâches les plus dures',
    custom: 'Les modèles que vous choisissez',
  },
  notice: {
    quality: {
      title: 'L’effort Qualité est activé',
      body: 'Les réponses viennent des modèles les plus puissants. Elles prennent plus de temps et consomment davantage de votre quota.',
    },
    balanced: {
      title: 'L’effort Équilibré est activé',
      body: 'Les modèles courants répondent, et un plus puissant prend le relais si la tâche l’exige.',
    },
    gotIt: 'Compris',
    dismiss: 'Fermer l’avis',
  },
  routes: { count: (count) => `${count} modèles` },
} satisfies Translation<typeof getEffortCopy>;
