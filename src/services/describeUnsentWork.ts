import { shownLocale } from '@/i18n/shownLocale';
import { unsentWorkOfUser } from './unsentWork';
import { getUnsentWorkCopy } from './unsentWork.copy';

/** Lists what a sign-out would lose, and what would stay on the device. Empty if there is nothing. */
export function describeUnsentWork(locale: unknown = shownLocale.snapshot()): string {
  const { waitsHere } = getUnsentWorkCopy(locale);
  return [describeLosses(locale), describe(waitsHere, true, locale)].filter(Boolean).join('\n\n');
}

/** Lists what a reload of the page would lose. */
export const describeLosses = (locale: unknown = shownLocale.snapshot()) =>
  describe(getUnsentWorkCopy(locale).mayBeLost, false, locale);

function describe(title: string, isKept: boolean, locale: unknown) {
  const { kinds } = getUnsentWorkCopy(locale);
  const found = new Set(
    unsentWorkOfUser().flatMap(({ kind, state }) => ((state !== 'inMemory') === isKept ? kind : [])),
  );
  return found.size > 0 ? [title, ...[...found].map((kind) => `• ${kinds[kind]}`)].join('\n') : '';
}
