import { formatLocaleDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';

const TIME = { month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' } as const;

export const useRowTime = (time: string) => formatLocaleDate(useLocalization().intlLocale, time, TIME);

/** Returns what a screen reader says about a row. */
export const rowLabel = (...parts: (string | false)[]) => parts.filter(Boolean).join('. ');
