/*
 * Supplies Russian text for the chat surroundings: live voice, agent status, connection problems,
 * searches and app connection. Fixed strings cover the states, while functions insert counts and
 * names. The counters share one plural selector created at load.
 */
import type { ChatChromeCopy } from '@/i18n/chatChrome.copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ru');

export default {
  scrollToBottom: 'Прокрутить вниз',
  liveVoice: 'Голосовой режим',
  speaking: 'Говорит…',
  muted: 'Микрофон выключен',
  listening: 'Слушает…',
  openLiveVoice: 'Открыть голосовой режим',
  muteMicrophone: 'Выключить микрофон',
  unmuteMicrophone: 'Включить микрофон',
  endVoiceSession: 'Завершить голосовой сеанс',
  agentThinking: 'Думает',
  agentAnalyzing: 'Анализирует',
  agentPlanning: 'Планирует',
  agentResponding: 'Отвечает',
  reconnectFailed: 'Не удалось переподключиться. Повторите попытку.',
  liveSessionExpired: 'Голосовой сеанс истёк. Подключитесь снова, чтобы продолжить.',
  liveDevBuildRequired: 'Для голосового режима нужна последняя сборка приложения.',
  connectionLost: 'Соединение потеряно. Проверьте сеть.',
  connectionFailed: 'Не удалось подключиться. Повторите попытку.',
  screenShareDevBuildRequired: 'Для показа экрана нужна последняя сборка приложения.',
  // The noun follows "по" and so takes the dative, which makes few and many identical: 1 gives
  // "запросу", while 2 and 5 both give "запросам". Both entries are still listed because the
  // selector chooses by category.
  searchedQueries: (count) =>
    plural(count, {
      one: `Поиск по ${count} запросу`,
      few: `Поиск по ${count} запросам`,
      many: `Поиск по ${count} запросам`,
      other: `Поиск по ${count} запроса`,
    }),
  ragMetadataOnly: 'Найдены только метаданные документа — ответ может не отражать всё его содержание.',
  // Here the noun is in its counting forms: 1 документ, 3 документа, 11 документов.
  documents: (count) =>
    plural(count, {
      one: `${count} документ`,
      few: `${count} документа`,
      many: `${count} документов`,
      other: `${count} документа`,
    }),
  allMeetings: 'Все встречи',
  removeItem: (name) => `Убрать ${name}`,
  // The neuter "подключено" after a colon avoids agreeing with the gender of the app name.
  appConnected: (name) => `${name}: подключено`,
  integrationReady: 'Теперь эту интеграцию можно использовать.',
  connectAccountHint: 'Нажмите, чтобы подключить аккаунт.',
  done: 'Готово',
  connect: 'Подключить',
  returnAfterConnecting: 'После подключения вернитесь и скажите «Готово».',
} satisfies ChatChromeCopy;
