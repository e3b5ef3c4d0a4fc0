/*
 * Russian text for the app shell: the offline notice, progress messages, and the prompt that opens
 * an artifact in the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'Нет подключения к сети',
  openingMarketplace: 'Открываем Маркетплейс…',
  finishingConnection: 'Завершаем подключение…',
  artifact: {
    title: 'Артефакт',
    openTitle: 'Открыть этот артефакт',
    description: 'Он откроется в браузере как веб-страница.',
    action: 'Открыть артефакт',
  },
} satisfies MobileShellCopy;
