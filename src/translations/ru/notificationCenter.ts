/*
 * Holds the Russian texts of the notification centre: the bell, the list with its filters and
 * lanes, item actions, and the settings for delivery. Settings that offer a choice have their own
 * group of mode names, so the same code can appear in several groups and each group lists just the
 * modes it names.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * Some wording depends on facts elsewhere. snooze promises a delay of one hour, so a different
 * delay needs a new text. The in-app modes read «Входящие», the same word as bell.inbox, so that
 * the setting names the place where notices appear; rename them together. from and until are bare
 * prepositions, «С» and «До», meant to stand before a time.
 */
export default {
  bell: { inbox: 'Входящие', settings: 'Настройки уведомлений' },
  list: {
    loading: 'Загрузка',
    allCaughtUp: 'Всё просмотрено',
    allCaughtUpDescription: 'Здесь появятся важные события в контекстах, встречи и завершённые задачи.',
    markAllRead: 'Прочитать все',
    tryAgain: 'Повторить',
    filterNotifications: 'Фильтр уведомлений',
    filters: {
      all: 'Все',
      contexts: 'Контексты',
      meetings: 'Встречи',
      automations: 'Автоматизации',
      account: 'Аккаунт',
      social: 'Социальное',
    },
    lanes: {
      needsYou: { title: 'Ждут вас' },
      upcoming: { title: 'Скоро' },
      updates: { title: 'Обновления' },
    },
  },
  group: { markRead: 'Отметить прочитанным', snooze: 'Напомнить через час', archive: 'В архив' },
  settings: {
    push: {
      title: 'Push-уведомления',
      description: 'Срочные обновления на ваших зарегистрированных устройствах',
    },
    delivery: { title: 'Доставка' },
    email: { title: 'Эл. почта' },
    emailModes: {
      off: 'Выкл.',
      important: 'Только важное',
      digest: 'Только дайджест',
      all: 'Все доступные обновления',
    },
    quietHours: {
      title: 'Тихие часы',
      description: 'Откладывать несрочные push-уведомления до удобного времени.',
    },
    useQuietHours: 'Включить тихие часы',
    from: 'С',
    until: 'До',
    // The zone follows a colon unchanged, so an identifier such as «Europe/Paris» is displayed as
    // passed.
    timesUse: (zone) => `Часовой пояс: ${zone}`,
    meetings: { title: 'Встречи' },
    remindBefore: 'Напоминать перед встречей',
    // The abbreviation «мин» is the same for every number, so no plural form is chosen: 1 gives «1
    // мин» and 15 gives «15 мин».
    minutes: (count) => `${count} мин`,
    summaryPush: {
      title: 'Уведомление о готовой сводке',
      description: 'Сообщать, когда готовы итоги встречи',
    },
    workspaces: { title: 'Рабочие пространства и автоматизации' },
    contextDigest: { title: 'Дайджест событий в контекстах' },
    digestModes: { off: 'Выкл.', daily: 'Ежедневно', weekly: 'Еженедельно' },
    automations: { title: 'Завершение автоматизаций' },
    automationModes: { off: 'Выкл.', inApp: 'Входящие', push: 'Push-уведомление', email: 'Эл. почта' },
    social: { title: 'Социальная активность' },
    socialModes: { off: 'Выкл.', inApp: 'Входящие', digest: 'Дайджест' },
    saved: 'Настройки сохранены',
    saveFailed: 'Не удалось сохранить настройки',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
