import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosCompleteUiText } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import type { ProjectText } from './projectRequest';

/** Returns a function that turns an error into a text for the user. The app's own messages are translated. */
export function useFailureText() {
  const { locale } = useLocalization();
  return (error: unknown, fallback: ProjectText) =>
    getIosCompleteUiText(libraryProjectTexts, locale, getUserFacingErrorMessage(error, fallback));
}
