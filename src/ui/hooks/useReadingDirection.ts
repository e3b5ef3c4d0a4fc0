import { useTextDirection } from '@/i18n/LocalizationProvider';
import { isLayoutRtl } from '@/services/device/screen/layoutDirection';

/** Styles for rows and texts that begin where the interface's language begins. */
export function useReadingDirection() {
  const isRtl = useTextDirection() === 'rtl';
  // A phone that was started in a right-to-left language mirrors everything by itself.
  const isReversed = isRtl !== isLayoutRtl();
  return {
    isRtl,
    row: { flexDirection: isReversed ? 'row-reverse' : 'row' },
    text: { textAlign: isReversed ? 'right' : 'left' },
  } as const;
}
