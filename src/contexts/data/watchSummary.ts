/*
 * Sorts the updates of a watched context into summaries and changes, counts the recent changes and
 * finds a label for an update's source.
 */
import type { ContextWatch, ContextWatchUpdate } from '@/contexts/data/contextWatch';
import { siteName } from '@/services/urls';

const WEEK_MS = 604_800_000;

export const isSummary = ({ kind }: ContextWatchUpdate) => kind === 'briefing' || kind === 'dossier';

export const isImportant = (update: ContextWatchUpdate) => update.importance === 'high' && !isSummary(update);

export function countThisWeek(updates: ContextWatchUpdate[]) {
  // An update without a valid date parses to NaN, which fails the comparison, so it isn't counted.
  const changes = updates.filter(
    (update) => !isSummary(update) && Date.parse(update.created_at ?? '') >= Date.now() - WEEK_MS,
  );
  return { changes: changes.length, important: changes.filter(isImportant).length };
}

export const sourceLabelOf = ({ source_id, url }: ContextWatchUpdate, sources: ContextWatch['sources']) =>
  sources.find(({ id, kind }) => id && id === source_id && kind === 'app')?.label ?? siteName(url) ?? '';
