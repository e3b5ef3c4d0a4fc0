/*
 * Holds the Russian texts of all three groups: the flow, the app cards and the audio controls.
 * They take effect once `loadOnboardingCopy` has loaded this module; a read before that gets
 * English.
 */
import type { OnboardingTranslation } from '../english';

/**
 * `satisfies` checks the groups and keys against the shared type but keeps the object's own type.
 * The typed opener is built from `setupBody` and `firstQuestion`; without a first name it is '👋',
 * 'Немного пообщайтесь…' and 'Для начала…' as three paragraphs. The spoken opener uses nothing
 * from here: the model gets the English line and is told to say it in this language. So a new
 * greeting or first question for voice belongs in openers.ts, and one for typing here.
 */
export default {
  flow: {
    chooseLanguageTitle: 'Выберите язык',
    chooseLanguageBody:
      'Marrowtide будет использовать этот язык для настройки, интерфейса, ответов ИИ и первых рецептов.',
    searchLanguage: 'Поиск языка',
    noLanguages: 'Языки не найдены',
    setupTitle: 'Как вам удобнее всё настроить?',
    setupBody:
      'Немного пообщайтесь с Marrowtide. Голосом или текстом — вы получите одно и то же персональное рабочее пространство.',
    voice: 'Поговорите с Marrowtide',
    voiceBody: 'Живой разговор примерно на две минуты.',
    typing: 'Переписка с Marrowtide',
    typingBody: 'Тот же разговор в привычном чате.',
    continue: 'Продолжить',
    skip: 'Пропустить',
    back: 'Назад',
    startVoice: 'Начать разговор',
    startTyping: 'Написать',
    inputPlaceholder: 'Введите ответ…',
    send: 'Отправить',
    listening: 'Слушаю…',
    generatingTitle: 'Создаём рабочее пространство',
    generatingBody: 'Готовим персональные контексты и рецепты на вашем языке.',
    readyTitle: 'Рабочее пространство готово',
    readyBody: 'Первые контексты и рецепты созданы на выбранном вами языке.',
    openWorkspace: 'Открыть Marrowtide',
    errorTitle: 'Не удалось завершить настройку',
    retry: 'Повторить',
    firstQuestion: 'Для начала: чем вы занимаетесь большую часть времени?',
  },
  cards: {
    contextSetupTitle: 'Ваша база знаний',
    contextSetupBody:
      'Добавьте файл, заметку или веб-источник. Marrowtide подготовит этот контекст, как только закончится обработка.',
    addContextSource: 'Добавить источник',
    connectedAppsTitle: 'Подключённые приложения',
    connectApp: 'Подключить',
    connectionReady: 'Готово к подключению',
    connectionOpening: 'Открываем защищённый вход…',
    connectionConnected: 'Подключено',
    connectionFailed: 'Не удалось подключить — повторите попытку',
    connectionSkipped: 'Пропущено',
  },
  controls: {
    muteSpeaker: 'Выключить динамик',
    unmuteSpeaker: 'Включить динамик',
    muteMicrophone: 'Выключить микрофон',
    unmuteMicrophone: 'Включить микрофон',
    errorMessage: 'Не удалось выполнить это действие. Повторите попытку.',
  },
} satisfies OnboardingTranslation;
