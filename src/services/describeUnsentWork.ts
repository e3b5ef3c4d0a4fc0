import { shownLocale } from '@/i18n/shownLocale';
import { unsentOfUser } from './unsentWork';
import { getUnsentWorkCopy } from './unsentWork.copy';

/** For the question before a sign-out: what would be lost, and what would be left behind. Empty if nothing would. */
export function describeUnsentWork(locale: unknown = shownLocale.snapshot()): string {
  const { waitsHere } = getUnsentWorkCopy(locale);
  return [describeLosses(locale), describe(waitsHere, true, locale)].filter(Boolean).join('\n\n');
}

/** For the question before the page is loaded anew. */
export const describeLosses = (locale: unknown = shownLocale.snapshot()) =>
  describe(getUnsentWorkCopy(locale).mayBeLost, false, locale);

function describe(title: string, isKept: boolean, locale: unknown) {
  const { kinds } = getUnsentWorkCopy(locale);
  const found = new Set(
    unsentOfUser().flatMap(({ kind, state }) => ((state !== 'unkept') === isKept ? kind : [])),
  );
  return found.size > 0 ? [title, ...[...found].map((kind) => `• ${kinds[kind]}`)].join('\n') : '';
}
