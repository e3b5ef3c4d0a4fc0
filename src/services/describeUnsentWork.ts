import { shownLocale } from '@/i18n/shownLocale';
import { unsentOfUser } from './unsentWork';
import { getUnsentWorkCopy } from './unsentWork.copy';

/** For the question before a sign-out: what would be lost, and what would be left behind. Empty if nothing would. */
export function describeUnsentWork(locale: unknown = shownLocale.snapshot()): string {
  const { kinds, mayBeLost, waitsHere } = getUnsentWorkCopy(locale);
  const works = unsentOfUser();
  const list = (title: string, isKept: boolean) => {
    const found = new Set(works.flatMap(({ kind, state }) => ((state !== 'unkept') === isKept ? kind : [])));
    return found.size > 0 ? [[title, ...[...found].map((kind) => `• ${kinds[kind]}`)].join('\n')] : [];
  };
  return [...list(mayBeLost, false), ...list(waitsHere, true)].join('\n\n');
}
