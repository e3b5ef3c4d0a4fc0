import { joinTexts } from '@/chat/composer/data/draft';
import { collectTyping } from '@/services/device/input/collectTyping';
import { isSame } from '@/services/mergeChange';
import type { ChatSession } from './chatSession';
import { closeSheet, openSheet, type Sheets } from './sheets';

/**
 * Opens the tools after the user has typed "@" or "/". What they type next is a search there. If they close the tools
 * without a choice, all of it goes into the composer.
 */
export function openToolsByLetter(chat: ChatSession, letter: '@' | '/', page: NonNullable<Sheets['tools']>) {
  const scope = chat.scope.snapshot();
  const { textElsewhere } = chat.draft.snapshot();
  let typed = '';
  openSheet(chat, 'tools', page);
  const stopTaking = collectTyping((search) => {
    typed = search;
    // Also stored with the draft, so that it survives a restart.
    chat.draft.storeTextElsewhere(joinTexts(textElsewhere, search && letter + search));
    openSheet(chat, 'toolsSearch', search);
  });
  const stopWatching = chat.sheets.subscribe(() => {
    const { tools, toolsSearch } = chat.sheets.snapshot();
    if (tools) {
      // The sheet has ended its search, as the user has chosen something. So don't put the text into the composer.
      if (toolsSearch === undefined) typed = '';
      return;
    }
    stopTaking();
    stopWatching();
    closeSheet(chat, 'toolsSearch');
    chat.draft.storeTextElsewhere(textElsewhere);
    if (typed && isSame(chat.scope.snapshot(), scope)) chat.draft.type(chat.draft.text() + letter + typed);
  });
}
