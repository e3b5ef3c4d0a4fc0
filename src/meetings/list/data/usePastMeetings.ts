import { useEffect, useEffectEvent, useState } from 'react';
import { isActiveStatus } from '@/meetings/data/meeting';
import { mergeMeetingPages, useMeetings, useOlderMeetings } from '@/meetings/data/meetings';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { ALL_PLATFORMS, filterMeetings, isUpcomingScheduledMeeting, platformsOf } from './meetingList';

const SEARCH_DEBOUNCE_MS = 300;

export type PastMeetings = ReturnType<typeof usePastMeetings>;

/** The past meetings that match the search and the filter. Scrolling loads older ones. */
export function usePastMeetings() {
  // True once the user has scrolled beyond the newest meetings.
  const [isPaging, setPaging] = useState(false);
  const [search, setSearch] = useState('');
  const [chosenPlatform, setPlatform] = useState(ALL_PLATFORMS);
  const first = useMeetings();
  const older = useOlderMeetings(isPaging);
  const query = useDebounced(search, SEARCH_DEBOUNCE_MS);

  // The poller refetches only the first page. New meetings push others from there to the next page, so older pages have
  // to be refetched, too.
  const lastOfFirst = first.meetings.at(-1)?.id;
  const reloadOlder = useEffectEvent(() => {
    if (isPaging) void older.refetch({ cancelRefetch: false });
  });
  useEffect(reloadOlder, [lastOfFirst]);

  // Until the user scrolls, cached older pages are from an earlier visit, and may be outdated.
  const all = mergeMeetingPages(first.meetings, isPaging ? older.pages : []);
  const past = all.filter((meeting) => !isUpcomingScheduledMeeting(meeting));
  const platforms = platformsOf(past);
  // A platform's button disappears with its last meeting, so its filter ends too.
  const platform = platforms.includes(chosenPlatform) ? chosenPlatform : ALL_PLATFORMS;
  const meetings = filterMeetings(past, query, platform);
  const isFiltered = query !== '' || platform !== ALL_PLATFORMS;
  const hasOlderFailed = isPaging && older.isError && !older.isFetching;
  // Before the first older page is loaded, only the total tells whether there is one.
  const hasOlder = isPaging ? older.isLoading || older.hasNextPage : first.total > first.meetings.length;

  return {
    meetings,
    count: isFiltered ? meetings.length : Math.max(past.length, first.total),
    activeMeeting: all.find(({ bot_status }) => isActiveStatus(bot_status)),
    filter: { search, setSearch, query, platforms, platform, setPlatform, isFiltered },
    isLoading: first.isLoading,
    isError: first.isError,
    refetch: first.refetch,
    older: {
      hasFailed: hasOlderFailed,
      isFetching: older.isFetching,
      hasMore: !hasOlderFailed && hasOlder,
      fetchMore: () => (isPaging ? older.fetchNextPage() : setPaging(true)),
      retry: () => void (older.hasNextPage ? older.fetchNextPage() : older.refetch()),
    },
  };
}
