/*
 * Builds the one-line summary of a turn: a part that doesn't apply becomes false or null, and is
 * dropped before the rest are joined.
 */
import { countScope, type ScopeLists } from '@/chat/data/chatScope';
import type { LocalizationState } from '@/i18n/LocalizationProvider';
import type { TurnChoices } from './toolsSheet.types';

type Turn = Pick<TurnChoices, 'isAgentMode' | 'searchMode' | 'researchFast' | 'attachmentCount'>;

/** Describes in one line what the next message uses: agent mode, search, sources and files. */
export function describeSending(turn: Turn, scope: ScopeLists, t: LocalizationState['t']) {
  const sources = countScope(scope);
  const search = {
    auto: null,
    quick: 'Quick',
    research: `Research (${t(turn.researchFast ? 'mode.fast' : 'mode.deepThink')})`,
  };
  // The order here is the order shown. Quick search with two sources, no agent mode and no files
  // leaves "Quick" and the sources text, with one dot between.
  return [
    turn.isAgentMode && t('mode.agent'),
    search[turn.searchMode],
    sources > 0 && t('composerTools.activeSources', { count: sources }),
    turn.attachmentCount > 0 && t('composerTools.attachCount', { count: turn.attachmentCount }),
  ]
    .filter(Boolean)
    .join(' · ');
}
