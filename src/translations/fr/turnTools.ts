/*
 * French wording for the assistant's activity summary: thinking and working states, the step
 * counter and the show or hide labels.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('fr');

export default {
  thinking: 'Réflexion',
  working: 'En cours',
  // 4 gives "4 étapes" and 1 gives "1 étape"; the helper returns just the noun.
  count: (count) => `${count} ${plural(count, { one: 'étape', other: 'étapes' })}`,
  thought: 'a réfléchi',
  showThinking: 'Afficher la réflexion',
  showAllThinking: 'Afficher toute la réflexion',
  showLess: 'Afficher moins',
} satisfies Translation<typeof getTurnToolsCopy>;
