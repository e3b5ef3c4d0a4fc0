import { getFailuresCopy } from '@/i18n/failures.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { SecondaryText } from './SecondaryText';

/**
 * Shown below a field if its text is longer than the service accepts. A `maxLength` would silently cut pasted or
 * dictated text. The caller must prevent the next step.
 */
export function TooLongWarning({ text, limit }: { text: string; limit: number }) {
  const copy = useCopy(getFailuresCopy);
  const { formatNumber } = useLocalization();
  return text.trim().length > limit ? (
    <SecondaryText role="alert" color="destructive" align="start">
      {copy.tooLong(formatNumber(limit))}
    </SecondaryText>
  ) : null;
}
