/*
 * Puts facts about a context into the interface's language. `getContextDetailCopy` resolves the
 * locale once, and the functions that it returns share the resulting texts and vocabulary. Those
 * that translate a term return an unknown one as it is, so that it still shows. `relativeTime`
 * chooses between a phrase and a date by age, and `joinFacts` puts such pieces on one line.
 */
import { getContextTexts } from '@/contexts/contexts.copy';
import { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import { formatLocaleDate, formatLocaleRelativeValue } from '@/i18n/format';
import { getIntlLocale, resolveUiLocale } from '@/i18n/locales';
import { calendarDaysBetween } from '@/services/calendarDays';
import { lookUp } from '@/services/parse';

type Labels = Record<string, string>;

const SOURCE_NAMES: Labels = {
  rss: 'RSS',
  youtube: 'YouTube',
  github: 'GitHub',
  notion: 'Notion',
  googledrive: 'Google Drive',
  onedrive: 'OneDrive',
  linear: 'Linear',
  slack: 'Slack',
  gmail: 'Gmail',
  outlook: 'Outlook',
};

/**
 * The longest comes first because the first that fits is taken: 7200 seconds fit both the hour and
 * the minute, and must give 2 hours.
 */
const UNITS = [
  ['day', 86_400],
  ['hour', 3600],
  ['minute', 60],
] as const;
const WEEK_SECONDS = 604_800;

export type ContextDetailCopy = ReturnType<typeof getContextDetailCopy>;
export type ContextDetailKey = Parameters<ContextDetailCopy['text']>[0];

/** Returns the interface's texts about contexts, and functions that translate the service's terms, such as "legal". */
export function getContextDetailCopy(locale?: unknown) {
  const { text, formatNumber } = getContextTexts(locale);
  const { categories, sourceTypes, targetKinds, schedules } = getContextVocabulary(locale);
  const intlLocale = getIntlLocale(resolveUiLocale(locale));

  return {
    text,
    formatNumber,
    // The lookup ignores case, but an unknown category keeps its own. Null and '' give the general
    // category.
    category: (value?: string | null) =>
      lookUp(categories, value?.toLowerCase()) ?? (value || categories.general),
    // The translated vocabulary comes before the fixed names, so a language can replace one of
    // them.
    sourceType: (value: string) => lookUp(sourceTypes, value) ?? lookUp(SOURCE_NAMES, value) ?? value,
    targetKind: (value?: string | null) => lookUp(targetKinds, value) ?? (value || null),
    schedule: (value: string, form: 'short' | 'full') => lookUp(schedules, value)?.[form] ?? value,

    /** Components pass `useNow()`, so that the text goes on changing. */
    relativeTime(value?: string | number | null, now = Date.now()) {
      // Null, '' and 0 all count as never synced.
      if (!value) return text('live.neverSynced');
      const then = new Date(value).getTime();
      const seconds = Math.floor((now - then) / 1000);
      if (Number.isNaN(seconds)) return text('live.unknown');
      // Nothing is found below 60 seconds, nor for a time in the future, whose seconds are
      // negative. Both give "just now".
      const [unit, length = 1] = UNITS.find(([, length]) => seconds >= length) ?? [];
      if (!unit) return text('live.justNow');
      // "Yesterday" ends at midnight, not after 48 hours.
      const count =
        unit === 'day' ? Math.min(calendarDaysBetween(then, now), 6) : Math.floor(seconds / length);
      // The count is negative because the time is past, and `numeric: 'auto'` turns -1 into
      // "yesterday". The limit of 6 matters for 6 days and 23 hours, which can touch seven
      // midnights but is less than a week.
      const phrase = formatLocaleRelativeValue(intlLocale, -count, unit, { numeric: 'auto' });
      return seconds < WEEK_SECONDS && phrase ? phrase : formatLocaleDate(intlLocale, value, SHORT_DATE);
    },
  };
}

export const SHORT_DATE = { month: 'short', day: 'numeric', year: 'numeric' } as const;

/** Joins the facts that exist, such as "12 KB · Yesterday". */
export const joinFacts = (...facts: (string | false | null | undefined)[]) =>
  facts.filter(Boolean).join(' · ');
