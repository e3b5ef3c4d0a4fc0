import { currentCopy } from '@/i18n/copy';
import { type AlertButton, showAlert } from '@/services/alerts';
import { getSettingsCopy, type SettingsKey } from '../settings.copy';

export const settingsText = (key: SettingsKey) => currentCopy(getSettingsCopy).text(key);

export const tell = (title: SettingsKey, message: SettingsKey) =>
  showAlert(settingsText(title), settingsText(message));

/** Asks before an action, with Cancel as the other answer. `details` stand below the message. */
export const ask = (
  title: SettingsKey,
  message: SettingsKey,
  answer: SettingsKey,
  button: Omit<AlertButton, 'text'>,
  details = '',
) =>
  showAlert(settingsText(title), [settingsText(message), details].filter(Boolean).join('\n\n'), [
    { text: settingsText('actions.cancel'), style: 'cancel' },
    { text: settingsText(answer), ...button },
  ]);
