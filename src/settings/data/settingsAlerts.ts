import { currentCopy } from '@/i18n/copy';
import { type AlertButton, type AlertRequest, showAlert } from '@/services/alerts';
import { getSettingsCopy, type SettingsKey } from '../settings.copy';

export const settingsText = (key: SettingsKey) => currentCopy(getSettingsCopy).text(key);

export const showMessage = (title: SettingsKey, message: SettingsKey, options?: AlertRequest['options']) =>
  showAlert(settingsText(title), settingsText(message), undefined, options);

/**
 * Asks the user to confirm an action. `confirmLabel` is on the button that runs it. `details` appear below the
 * message.
 */
export const askToConfirm = (
  title: SettingsKey,
  message: SettingsKey,
  confirmLabel: SettingsKey,
  button: Omit<AlertButton, 'text'>,
  details = '',
) =>
  showAlert(settingsText(title), [settingsText(message), details].filter(Boolean).join('\n\n'), [
    { text: settingsText('actions.cancel'), style: 'cancel' },
    { text: settingsText(confirmLabel), ...button },
  ]);
