import { useState } from 'react';
import { isActiveStatus } from '@/meetings/data/meeting';
import { useAllMeetings } from '@/meetings/data/meetings';
import { useDebounced } from '@/ui/hooks/useDebounced';
import {
  ALL_PLATFORMS,
  currentPhase,
  filterMeetings,
  isUpcomingScheduledMeeting,
  platformsOf,
} from './meetingList';

const SEARCH_DEBOUNCE_MS = 300;

export type PastMeetings = ReturnType<typeof usePastMeetings>;

/** The past meetings that match the search and the filter. Scrolling loads older ones. */
export function usePastMeetings() {
  const [search, setSearch] = useState('');
  const [chosenPlatform, setPlatform] = useState(ALL_PLATFORMS);
  const { meetings: all, total, older, isLoading, isError, refetch } = useAllMeetings();
  const query = useDebounced(search, SEARCH_DEBOUNCE_MS);

  const past = all.filter((meeting) => !isUpcomingScheduledMeeting(meeting));
  const platforms = platformsOf(past);
  // A platform's button disappears with its last meeting, so its filter ends too.
  const platform = platforms.includes(chosenPlatform) ? chosenPlatform : ALL_PLATFORMS;
  const meetings = filterMeetings(past, query, platform);
  const isFiltered = query !== '' || platform !== ALL_PLATFORMS;

  return {
    meetings,
    count: isFiltered ? meetings.length : Math.max(past.length, total),
    // A call that is planned for later comes after those in progress.
    activeMeeting: all.find(currentPhase) ?? all.find(({ bot_status }) => isActiveStatus(bot_status)),
    filter: { search, setSearch, query, platforms, platform, setPlatform, isFiltered },
    isLoading,
    isError,
    refetch,
    older,
  };
}
