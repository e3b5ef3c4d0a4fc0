/*
 * Changes the app's language in two steps: the profile is updated first, and only then does the
 * app switch and tell the caller. If the new language needs another layout direction, the user is
 * also asked to restart.
 */
import { useLocalization } from '@/i18n/LocalizationProvider';
import { loadLanguage } from '@/i18n/languages/languagePacks';
import { directionRestartRequired, resolveUiLocale, resolveVisibleUiLocale } from '@/i18n/locales';
import { showAlert } from '@/services/alerts';
import { isLayoutRtl } from '@/services/device/screen/layoutDirection';
import { haptics } from '@/services/device/system/haptics';
import { useUpdateProfile } from '@/services/user/profile';
import { emitProfileUpdated } from '@/services/user/userInit';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { showMessage } from '../data/settingsAlerts';
import { getSettingsCopy } from '../settings.copy';

/** Saves the language in the user's profile. The app switches once the service has accepted it. */
export function useLanguageChange(onChanged: () => void) {
  const { setLocale } = useLocalization();
  const { mutateAsync: updateProfile } = useUpdateProfile();

  function applyLanguage(language: string) {
    const locale = resolveUiLocale(language);
    // Worked out before the switch, from the layout that is in use now.
    const needsRestart = directionRestartRequired(locale, isLayoutRtl());
    setLocale(locale);
    emitProfileUpdated();
    haptics.success();
    onChanged();
    // Not awaited, so the change is complete without waiting for the texts of the alert.
    if (needsRestart) void askForRestart(language);
  }

  return useSingleFlight((language: string) =>
    updateProfile({ preferred_language: language }).then(
      () => applyLanguage(language),
      (error) => {
        // As the second argument of `then`, this handles only a failed update. An error in
        // `applyLanguage` isn't reported as a failed save.
        console.error('Language update failed:', error);
        showMessage('settings.language', 'status.unableToSave');
      },
    ),
  );
}

/** Asks in the new language, whose texts may still be loading. */
async function askForRestart(language: string) {
  const locale = resolveVisibleUiLocale(language);
  // A failed load is ignored, because the user must be told about the restart in any case.
  await loadLanguage(locale).catch(() => {});
  const { text } = getSettingsCopy(locale);
  showAlert(text('status.restartRequired'), text('status.restartDescription'));
}
