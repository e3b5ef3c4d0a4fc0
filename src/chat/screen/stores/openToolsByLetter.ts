import { joinTexts } from '@/chat/composer/data/draft';
import { collectTyping } from '@/services/device/input/collectTyping';
import { isSame } from '@/services/mergeChange';
import type { ChatSession } from './chatSession';
import { closeSheet, openSheet, type Sheets } from './sheets';

/**
 * Opens the tools after "@" or "/". In browsers, what the user types next is a search there. If they close the tools
 * without a choice, the composer gets it as text: "@ann". The letter alone was only meant for the tools.
 */
export function openToolsByLetter(chat: ChatSession, letter: '@' | '/', page: NonNullable<Sheets['tools']>) {
  const scope = chat.scope.snapshot();
  const { textInOtherField } = chat.draft.snapshot();
  let typed = '';
  openSheet(chat, 'toolsSearch', '');
  openSheet(chat, 'tools', page);
  const stopTaking = collectTyping((search) => {
    typed = search && letter + search;
    // Store the search with the draft, so that it survives a restart.
    chat.draft.storeTextInOtherField(joinTexts(textInOtherField, typed));
    openSheet(chat, 'toolsSearch', search);
  });
  const stopWatching = chat.sheets.subscribe(() => {
    const { tools, toolsSearch } = chat.sheets.snapshot();
    if (tools) {
      // The tools clear `toolsSearch` when the user chooses a recipe or browses all.
      if (toolsSearch === undefined) typed = '';
      return;
    }
    stopTaking();
    stopWatching();
    closeSheet(chat, 'toolsSearch');
    chat.draft.storeTextInOtherField(textInOtherField);
    // The scope also changes when the chat has loaded. Then its `origin` isn't "edited".
    const now = chat.scope.snapshot();
    const hasChosen = now.origin === 'edited' && !isSame(now, scope);
    if (typed && !hasChosen) chat.draft.type(chat.draft.text() + typed);
  });
}
