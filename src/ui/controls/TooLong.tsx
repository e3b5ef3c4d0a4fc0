import { getFailuresCopy } from '@/i18n/failures.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { Small } from './Small';

/**
 * Below a field that keeps all that is pasted or dictated into it: says when that is more than the service takes. Its
 * owner holds up the next step meanwhile. A field with a `maxLength` would cut the text without a word.
 */
export function TooLong({ text, limit }: { text: string; limit: number }) {
  const copy = useCopy(getFailuresCopy);
  const { formatNumber } = useLocalization();
  return text.trim().length > limit ? (
    <Small role="alert" color="destructive" align="start">
      {copy.tooLong(formatNumber(limit))}
    </Small>
  ) : null;
}
