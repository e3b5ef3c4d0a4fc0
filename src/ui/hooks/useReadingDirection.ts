import { useTextDirection } from '@/i18n/LocalizationProvider';
import { isLayoutRtl } from '@/services/device/screen/layoutDirection';

/** Returns styles for rows and texts that begin on the side where the interface's language begins. */
export function useReadingDirection() {
  const isRtl = useTextDirection() === 'rtl';
  // A phone that was started in a right-to-left language mirrors all rows and alignments by itself.
  const isReversed = isRtl !== isLayoutRtl();
  return {
    isRtl,
    row: { flexDirection: isReversed ? 'row-reverse' : 'row' },
    text: { textAlign: isReversed ? 'right' : 'left' },
  } as const;
}
