import { queryOptions, useInfiniteQuery, useMutation, useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import { forgetRecord, queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { readUntil, showChange, showNewIn } from '@/services/showChange';
import { createTaskQueue } from '@/services/taskQueue';
import { pollUntil } from '@/services/timing';
import { discardUnsentForms } from '@/services/unsent';
import { STALE_FOR_MS } from '@/services/writeMemory';
import type { MeetingListPage, MeetingRecord, Tick } from './meeting';
import {
  deleteMeeting,
  fetchMeeting,
  fetchMeetings,
  isPermanentMeetingsError,
  type MeetingChange,
  retryMeetingTranscription,
  tickActionItem,
  updateMeeting,
} from './meetingsApi';
import { retainMeetingsPoller } from './meetingsPoller';
import { createMeetingFromPaste, createMeetingFromUrl } from './newMeetings';

const keys = queryKeys.meetings;
const NO_MEETINGS: MeetingRecord[] = [];
const NO_PAGES: MeetingRecord[][] = [];

const invalidateLists = () => queryClient.invalidateQueries({ queryKey: keys.list });

export function invalidateMeeting(id: string) {
  void invalidateLists();
  return queryClient.invalidateQueries({ queryKey: keys.detail(id) });
}

/** The newest 20 meetings, which are polled while one of them is in progress. */
export function useMeetings() {
  const { data, isLoading, isError } = useQuery({ queryKey: keys.list, queryFn: () => fetchMeetings() });
  useEffect(() => retainMeetingsPoller(queryClient), []);
  return {
    meetings: data?.meetings ?? NO_MEETINGS,
    total: data?.total ?? 0,
    isLoading,
    isError,
    refetch: invalidateLists,
  };
}

export const nextMeetingsPage = ({ page, limit, total }: Omit<MeetingListPage, 'meetings'>) =>
  limit > 0 && page * limit < total ? page + 1 : undefined;

const meetingsOfPages = ({ pages }: { pages: MeetingListPage[] }) => pages.map(({ meetings }) => meetings);

/** The meetings after the newest 20, from page 2 on. */
function useOlderMeetings(enabled: boolean) {
  const { data, hasNextPage, isLoading, isFetching, isFetchingNextPage, isError, fetchNextPage, refetch } =
    useInfiniteQuery({
      queryKey: keys.older,
      queryFn: ({ pageParam }) => fetchMeetings(pageParam),
      initialPageParam: 2,
      getNextPageParam: (last: MeetingListPage) => nextMeetingsPage(last),
      select: meetingsOfPages,
      enabled,
    });
  const pages = data ?? NO_PAGES;
  return { pages, hasNextPage, isLoading, isFetching, isFetchingNextPage, isError, fetchNextPage, refetch };
}

/** Removes duplicates: a new meeting pushes others to the next page. */
export function mergeMeetingPages<Meeting extends { id: string }>(first: Meeting[], older: Meeting[][]) {
  if (older.length === 0) return first;
  const seen = new Set<string>();
  return [first, ...older].flat().filter(({ id }) => !seen.has(id) && seen.add(id));
}

/** The newest meetings and, once the list asks for more, the older ones page by page. */
export function useAllMeetings() {
  // True once the user has scrolled beyond the newest meetings.
  const [isPaging, setPaging] = useState(false);
  const newest = useMeetings();
  const older = useOlderMeetings(isPaging);

  // The poller refetches only the first page. New meetings push others from there to the next page, so older pages have
  // to be refetched, too.
  const lastOfFirst = newest.meetings.at(-1)?.id;
  const reloadOlder = useEffectEvent(() => {
    if (isPaging) void older.refetch({ cancelRefetch: false });
  });
  useEffect(reloadOlder, [lastOfFirst]);

  const hasFailed = isPaging && older.isError && !older.isFetching;
  // Before the first older page is loaded, only the total tells whether there is one.
  const hasOlder = isPaging ? older.isLoading || older.hasNextPage : newest.total > newest.meetings.length;
  return {
    ...newest,
    // Until the user scrolls, cached older pages are from an earlier visit, and may be outdated.
    meetings: mergeMeetingPages(newest.meetings, isPaging ? older.pages : []),
    older: {
      hasFailed,
      isFetching: older.isFetching,
      isFetchingNextPage: older.isLoading || older.isFetchingNextPage,
      hasMore: !hasFailed && hasOlder,
      fetchMore: () => (isPaging ? older.fetchNextPage() : setPaging(true)),
      retry: () => void (older.hasNextPage ? older.fetchNextPage() : older.refetch()),
    },
  };
}

/** All meetings, for a list in which the user selects some of them. */
export function useMeetingChoices() {
  const { older, ...newest } = useAllMeetings();
  return {
    ...newest,
    isError: newest.isError || older.hasFailed,
    refetch: older.hasFailed ? older.retry : newest.refetch,
    hasNextPage: older.hasMore,
    isFetching: older.isFetching,
    isFetchingNextPage: older.isFetchingNextPage,
    isFetchNextPageError: older.hasFailed,
    fetchNextPage: older.hasFailed ? older.retry : older.fetchMore,
  };
}

export const meetingQuery = (id: string) =>
  queryOptions({ queryKey: keys.detail(id), queryFn: () => fetchMeeting(id) });

/** Refetches the meeting at each opening, as another device may have changed or deleted it. */
export const useMeeting = (id: string) =>
  useQuery({ ...meetingQuery(id), enabled: id !== '', refetchOnMount: 'always' });

function showNewMeeting(meeting: MeetingRecord) {
  showNewIn(keys.list, (meetings) => ({ meetings }), meeting);
  void invalidateLists();
}

/**
 * Polls the meeting of a recording or file for a few seconds, until the service no longer says that it is recording.
 */
export async function pollNewMeeting(id: string) {
  void invalidateLists();
  const detail = await pollUntil(() => fetchMeeting(id), {
    isDone: ({ meeting }) => meeting.bot_status !== 'recording',
    intervalMs: 1000,
    timeoutMs: STALE_FOR_MS,
  }).catch(() => null);
  if (!detail) return;
  showNewMeeting(detail.meeting);
  for (const queryKey of [keys.detail(id), keys.status(id)]) void queryClient.invalidateQueries({ queryKey });
}

export const useCreateMeetingFromUrl = () =>
  useMutation({ mutationFn: createMeetingFromUrl, onSuccess: showNewMeeting });

export const useCreateMeetingFromPaste = () =>
  useMutation({ mutationFn: createMeetingFromPaste, onSuccess: showNewMeeting });

export const useDeleteMeeting = () =>
  useMutation({
    mutationFn: deleteMeeting,
    onSuccess(_, id) {
      discardUnsentForms(id);
      showChange(id, null);
      forgetRecord(keys.detail(id), keys.status(id), keys.transcript(id));
      void invalidateLists();
    },
  });

/** If the request fails because the meeting was deleted, refetches it, so that its screen says so. */
export const refetchIfDeleted = <Result>(id: string, request: Promise<Result>) =>
  request.catch((error) => {
    if (isPermanentMeetingsError(error)) {
      void invalidateLists();
      // Polls until the meeting's own query fails, too.
      void readUntil(keys.detail(id), (state) => isPermanentMeetingsError(state?.error));
    }
    throw error;
  });

/** Sends changes in order, so that an earlier one can't arrive last. */
const runInOrder = createTaskQueue();

export const useUpdateMeeting = () =>
  useMutation({
    mutationFn: ({ id, ...change }: MeetingChange & { id: string }) =>
      runInOrder(() => refetchIfDeleted(id, updateMeeting(id, change))),
    onSuccess(_, { id, ...change }) {
      showChange(id, change);
      void invalidateMeeting(id);
    },
  });

export const useTickActionItem = () =>
  useMutation({
    mutationFn: ({ id, ...tick }: Tick & { id: string }) =>
      runInOrder(() => refetchIfDeleted(id, tickActionItem(id, tick))),
    // Keeps the mutation pending until the meeting has been refetched.
    onSuccess(change, { id }) {
      showChange(id, change);
      return invalidateMeeting(id);
    },
  });

export const useRetryMeetingTranscription = () =>
  useMutation({
    mutationFn: retryMeetingTranscription,
    onSuccess(response, id) {
      showChange(id, { bot_status: response.status, bot_status_message: response.message });
      queryClient.setQueryData(keys.status(id), response);
      invalidateMeeting(id);
      void queryClient.invalidateQueries({ queryKey: keys.status(id) });
      void queryClient.invalidateQueries({ queryKey: keys.transcript(id) });
    },
  });
