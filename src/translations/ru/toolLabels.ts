/*
 * Russian labels for tool activity, phrased as nouns ('Чтение', 'Поиск') so that they name a step
 * without needing a subject.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'Чтение веб-страницы',
  findingActions: 'Поиск подходящих действий',
  checkingAction: 'Проверка работы действия',
  checkingConnections: 'Проверка подключений приложений',
  runningActions: 'Выполнение действий',
  runningCode: 'Выполнение кода',
} satisfies ToolLabelsCopy;
