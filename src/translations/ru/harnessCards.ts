/*
 * Provides the Russian title and button texts for a card that asks the user to permit an action,
 * in a general and an action-specific form.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The button texts do not mirror their keys: approve reads as "send" and deny as "skip".
 */
export default {
  approveTitle: 'Нужно ваше разрешение',
  // The noun «действие» carries the grammar and the action sits in quotes, so its name needs no
  // Russian case ending.
  approveScopedTitle: (action) => `Разрешить действие «${action}»?`,
  approve: 'Отправить',
  approveScopedAction: 'Разрешить для этой задачи',
  deny: 'Пропустить',
} satisfies Translation<typeof getHarnessCardsCopy>;
