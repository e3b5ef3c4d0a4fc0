/*
 * French copy for picking contexts and meetings to add to a chat, with functions for the texts
 * that carry a query or a number.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

/**
 * Created once at module load and used by documentCount below.
 */
const plural = pluralIn('fr');

export default {
  addContext: 'Ajouter un contexte',
  addToChat: 'Ajouter à la discussion',
  clearAll: 'Tout effacer',
  contexts: 'Contextes',
  meetings: 'Réunions',
  searchContexts: 'Rechercher des contextes…',
  searchMeetings: 'Rechercher des réunions…',
  noContexts: 'Aucun contexte',
  noIndexedMeetings: 'Aucune réunion indexée',
  allMeetings: 'Toutes les réunions',
  searchAllMeetings: 'Cherchez dans toutes vos réunions',
  community: 'Communauté',
  done: 'Terminé',
  // Putting the label before a colon avoids agreement with its gender: "Réunions : aucun résultat"
  // works, where a direct phrase would need "aucune réunion".
  noResults: (label, query) => `${label} : aucun résultat pour «\u00a0${query}\u00a0»`,
  // The noun "Sélection" stays the same for any count, so no plural choice is needed: 3 gives
  // "Sélection (3)".
  selectedCount: (count) => `Sélection (${count})`,
  // Only shown is printed; count just picks the noun, so both must describe the same number.
  documentCount: (count, shown) => `${shown} ${plural(count, { one: 'document', other: 'documents' })}`,
} satisfies Translation<typeof getContextSelectorCopy>;
