import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosCompleteUiText } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import type { ProjectText } from './projectRequest';

/** What to show of a failure: its own message, translated where it is one of ours. */
export function useFailureText() {
  const { locale } = useLocalization();
  return (error: unknown, fallback: ProjectText) =>
    getIosCompleteUiText(libraryProjectTexts, locale, getUserFacingErrorMessage(error, fallback));
}
