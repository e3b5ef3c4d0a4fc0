/*
 * Loads the people in the user's meetings and offers them to a component as a searchable, growing
 * list. The hook debounces the search and asks its pager for page 1 whenever the search or the
 * meeting changes. The pager puts results into a store, from which the hook renders, and appends
 * later pages to the list.
 */
import { useEffect, useState } from 'react';
import { callApi } from '@/services/callApi';
import { createStore, useStore } from '@/services/createStore';
import { asFlag, asNumber, asOneOf, asRecords, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { useDebounced } from '@/ui/hooks/useDebounced';

const EVIDENCE_LEVELS = ['strong', 'mixed', 'weak'] as const;

/** A person whom the service has recognised in the user's meetings. */
export type MeetingPerson = ReturnType<typeof readPerson>;

export type MeetingPeoplePage = { people: MeetingPerson[]; total: number };

const readPerson = (person: Record<string, unknown>) => ({
  id: asText(person.id) ?? '',
  /** Identifies the person across meetings. Falls back to `id`. */
  clusterKey: asText(person.clusterKey) ?? asText(person.id) ?? '',
  displayName: asText(person.displayName) ?? '',
  primaryEmail: asText(person.primaryEmail),
  meetingCount: asNumber(person.meetingCount) ?? 0,
  appearsInCurrentMeeting: asFlag(person.appearsInCurrentMeeting),
  evidenceLevel: asOneOf(EVIDENCE_LEVELS, person.evidenceLevel) ?? 'weak',
});

type PeopleQuery = { page?: number; limit?: number; q?: string; meetingId?: string };

export async function fetchMeetingPeople({
  page,
  limit,
  q,
  meetingId,
}: PeopleQuery = {}): Promise<MeetingPeoplePage> {
  const query = { page, limit, q: q?.trim() || null, meeting_id: meetingId || null };
  const { people, total } = await callApi(apiPath`meetings/people`, { query });
  return { people: asRecords(people, readPerson), total: asNumber(total) ?? 0 };
}

const PAGE_SIZE = 20;
const SEARCH_DEBOUNCE_MS = 250;

/**
 * `page` is the last page loaded, or 0 after a first page has failed.
 */
type Pages = MeetingPeoplePage & { page: number; loading: 'first' | 'more' | null; error: Error | null };

/** Loads the list page by page. Only the latest request counts. If it fails, the list stays as it was. */
function createPager() {
  const pages = createStore<Pages>({ people: [], total: 0, page: 1, loading: null, error: null });
  let latestRequest = 0;

  async function load(page: number, query: PeopleQuery) {
    // A later call raises the counter, so an older request no longer matches it and its result or
    // error is dropped, even if it arrives last.
    const request = ++latestRequest;
    pages.set((current) => ({ ...current, loading: page === 1 ? 'first' : 'more', error: null }));
    // A failure becomes part of the state, so callers of `load` needn't catch it.
    const outcome = await fetchMeetingPeople({ ...query, page, limit: PAGE_SIZE }).then(
      ({ people, total }) => ({
        people: page === 1 ? people : [...pages.snapshot().people, ...people],
        total,
        page,
      }),
      (error) => ({
        error: error instanceof Error ? error : new Error(String(error)),
        // The list may be that of another search, so "load more" begins with the first page of this one.
        ...(page === 1 && { page: 0 }),
      }),
    );
    if (request === latestRequest) pages.set((current) => ({ ...current, ...outcome, loading: null }));
  }

  function loadMore(query: PeopleQuery) {
    const { loading, people, total, page } = pages.snapshot();
    // Ignoring calls during a load keeps a page from being requested twice. With 20 of 25 people,
    // page 2 is loaded; at 25 nothing more is.
    if (!loading && people.length < total) void load(page + 1, query);
  }

  return { pages, load, loadMore };
}

export function useMeetingPeople({
  currentMeetingId,
  enabled = true,
}: {
  currentMeetingId?: string;
  enabled?: boolean;
} = {}) {
  // The initialiser makes one pager per mounted component and keeps its store and request counter
  // across renders.
  const [pager] = useState(createPager);
  const { people, total, loading, error } = useStore(pager.pages);
  const [search, setSearch] = useState('');
  // Trimming here means that a space typed after a word leaves `q` unchanged and starts no new
  // request.
  const q = useDebounced(search, SEARCH_DEBOUNCE_MS).trim();

  useEffect(() => {
    if (enabled) void pager.load(1, { q, meetingId: currentMeetingId });
  }, [pager, enabled, q, currentMeetingId]);

  return {
    people,
    total,
    error,
    search,
    setSearch,
    isLoading: loading === 'first',
    isLoadingMore: loading === 'more',
    hasNextPage: people.length < total,
    fetchNextPage() {
      if (enabled) pager.loadMore({ q, meetingId: currentMeetingId });
    },
    async refresh() {
      if (enabled) await pager.load(1, { q, meetingId: currentMeetingId });
    },
  };
}
