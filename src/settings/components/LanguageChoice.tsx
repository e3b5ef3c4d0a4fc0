/*
 * Offers the interface languages as chips and saves the tapped one to the user's profile. The
 * highlighted chip follows the app's locale, not the tap, so it moves only after the save has
 * succeeded.
 */
import { useLocalization } from '@/i18n/LocalizationProvider';
import { UI_LANGUAGES } from '@/i18n/languageCatalogue';
import { resolveUiLocale } from '@/i18n/locales';
import { useIosUiCopy } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { useUpdateProfile } from '@/services/user/profile';
import { emitProfileUpdated } from '@/services/user/userInit';
import { settingsTexts } from '@/settings/settingsTexts.copy';
import { Choices } from './Choices';

export function LanguageChoice() {
  const { locale, setLocale } = useLocalization();
  const text = useIosUiCopy(settingsTexts);
  const updateProfile = useUpdateProfile();

  /** The service keeps the choice; only then the app follows it. */
  const choose = (language: string) =>
    updateProfile.mutate(
      { preferred_language: language },
      {
        onSuccess() {
          setLocale(resolveUiLocale(language));
          emitProfileUpdated();
        },
        // The locale hasn't changed at this point, so the old language is still highlighted and
        // there is nothing to roll back.
        onError: () => showAlert(text('Failed to update language')),
      },
    );

  return (
    <Choices
      title={text('Language')}
      choices={UI_LANGUAGES.map(({ code, nativeName }) => ({ value: code, label: nativeName }))}
      selected={locale}
      onSelect={choose}
    />
  );
}
