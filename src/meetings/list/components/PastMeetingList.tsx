/*
 * Shows past meetings in a paged list, with a search field and platform chips above and an error
 * with a retry below. The meetings, the filter and the loading of older pages come from the
 * caller, and this code maps them to the list's props. Opening a meeting is left to the parent,
 * whereas deleting and retrying are confirmed in an alert and carried out here. An empty list
 * explains itself by whether a filter is set and whether new meetings are allowed.
 */
import Plus from 'lucide-react-native/icons/plus';
import Video from 'lucide-react-native/icons/video';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import type { MeetingRecord } from '@/meetings/data/meeting';
import { getMeetingFormats } from '@/meetings/data/meetingFormats';
import { getPlatformLabel } from '@/meetings/data/meetingLabels';
import { useDeleteMeeting, useRetryMeetingTranscription } from '@/meetings/data/meetings';
import { getMeetingsCopy } from '@/meetings/meetings.copy';
import { showAlert } from '@/services/alerts';
import { Chip } from '@/ui/controls/Chip';
import { EmptyState } from '@/ui/controls/EmptyState';
import { SearchField } from '@/ui/controls/SearchField';
import { ErrorState } from '@/ui/ErrorState';
import { type ListHandle, PagedList } from '@/ui/list/PagedList';
import { SideScroll } from '@/ui/SideScroll';
import { ALL_PLATFORMS } from '../data/meetingList';
import type { PastMeetings } from '../data/usePastMeetings';
import { getMeetingsTabCopy } from '../meetingsTab.copy';
import { MeetingCard } from './MeetingCard';

type PastMeetingListProps = {
  past: PastMeetings;
  onOpen: (meeting: MeetingRecord) => void;
  /** Undefined if the user's organisation allows no new meetings. */
  onNewMeeting?: () => void;
};

export function PastMeetingList({ past, onOpen, onNewMeeting }: PastMeetingListProps) {
  const copy = useCopy(getMeetingsTabCopy);
  const { askToDelete, askToRetry } = useCardActions();
  const { filter, older } = past;
  const list = useRef<ListHandle<MeetingRecord>>(null);
  // Another filter gives another list, in which the old scroll position means nothing. The effect
  // follows filter.query rather than filter.search, the text in the search field. It also runs on
  // mount, when the list is at the top anyway.
  useEffect(
    () => list.current?.scrollToOffset({ offset: 0, animated: false }),
    [filter.query, filter.platform],
  );

  // After a failure, the empty state is left out, because an empty list doesn't prove then that
  // there are no meetings.
  return (
    <PagedList
      ref={list}
      data={past.meetings}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <MeetingCard meeting={item} onPress={onOpen} onDelete={askToDelete} onRetry={askToRetry} />
      )}
      // The screen shows the state of the newest meetings, and the footer that of older ones.
      source={{
        isLoading: false,
        isError: false,
        isFetching: older.isFetching,
        isFetchingNextPage: older.isFetchingNextPage,
        hasNextPage: older.hasMore,
        fetchNextPage: older.fetchMore,
        refetch: past.refetch,
      }}
      onEndReachedThreshold={0.5}
      header={<Filters filter={filter} />}
      empty={
        past.isError || older.hasFailed ? null : (
          <MeetingEmptyState isFiltered={filter.isFiltered} onNewMeeting={onNewMeeting} />
        )
      }
      footer={
        older.hasFailed ? (
          <ErrorState title={copy.failedToLoad} onRetry={older.retry} style={styles.failure} />
        ) : null
      }
      contentContainerStyle={styles.list}
    />
  );
}

/**
 * Both actions only ask at first; the request starts when the user confirms. A cancelled alert
 * changes nothing.
 */
function useCardActions() {
  const copy = useCopy(getMeetingsTabCopy);
  const { common } = useCopy(getMeetingsCopy);
  const { untitledMeeting } = useCopy(getIosSurfaceLabelsCopy).meetings;
  const { mutateAsync: remove } = useDeleteMeeting();
  const { mutateAsync: retry } = useRetryMeetingTranscription();
  // "as const" keeps the style as the literal 'cancel' instead of widening it to string.
  const cancel = { text: copy.cancel, style: 'cancel' } as const;

  function alertFailedRetry(error: unknown) {
    console.warn('[Meetings] Failed to retry transcription:', error);
    showAlert(copy.retryFailed, copy.failedToRetry);
  }

  return {
    // An empty title falls back to a general word as well, because of "||", so the question always
    // has a name to show.
    askToDelete: ({ id, title }: MeetingRecord) =>
      showAlert(copy.deleteMeeting, copy.deleteMeetingDescription(title || common.meetings), [
        cancel,
        {
          text: copy.delete,
          style: 'destructive',
          // Success needs no message, but a failure has to be caught here, or it would end as an
          // unhandled rejection.
          onPress: () => remove(id).catch(() => showAlert(copy.error, copy.failedToDelete)),
        },
      ]),
    askToRetry: ({ id, title }: MeetingRecord) =>
      showAlert(copy.retryTranscription, copy.retryTranscriptionDescription(title || untitledMeeting), [
        cancel,
        {
          text: copy.retry,
          // The failure handler is the second argument of then, so it handles a failed retry but
          // not an error from showing the success alert.
          onPress: () => retry(id).then(() => showAlert(copy.retryStarted), alertFailedRetry),
        },
      ]),
  };
}

function Filters({ filter }: Pick<PastMeetings, 'filter'>) {
  const { common } = useCopy(getMeetingsCopy);
  const formats = useCopy(getMeetingFormats);
  // The chips appear only if there are platforms to choose from. ALL_PLATFORMS is an ordinary
  // value at the front of the list, so choosing and highlighting it work as for the others. A
  // platform without a label shows its raw name.
  return (
    <View style={styles.filters}>
      <SearchField
        value={filter.search}
        onChangeText={filter.setSearch}
        placeholder={common.searchMeetings}
      />
      {filter.platforms.length > 0 ? (
        <SideScroll inset={20} contentContainerStyle={styles.chips}>
          {[ALL_PLATFORMS, ...filter.platforms].map((platform) => (
            <Chip
              key={platform}
              label={
                platform === ALL_PLATFORMS ? common.all : (getPlatformLabel(platform, formats) ?? platform)
              }
              selected={platform === filter.platform}
              haptic="lightImpact"
              onPress={() => filter.setPlatform(platform)}
            />
          ))}
        </SideScroll>
      ) : null}
    </View>
  );
}

/**
 * The order of the checks matters. With a filter, an empty result says nothing about whether the
 * user has meetings, so that case comes first and offers no button. The last case can rely on
 * onNewMeeting being defined.
 */
function MeetingEmptyState({ isFiltered, onNewMeeting }: { isFiltered: boolean; onNewMeeting?: () => void }) {
  const copy = useCopy(getMeetingsTabCopy);
  const { list } = useCopy(getMeetingsCopy);
  const { text } = useCopy(getMeetingFormats);
  if (isFiltered) return <EmptyState title={copy.noMatchingMeetings} description={copy.adjustSearch} />;
  if (!onNewMeeting) return <EmptyState title={list.noMeetingsYet} description={copy.creationDisabled} />;
  return (
    <EmptyState
      icon={Video}
      title={text('empty.title')}
      description={text('empty.subtitle')}
      actions={[{ icon: Plus, label: text('empty.newMeeting'), onPress: onNewMeeting }]}
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingBottom: 16 },
  filters: { gap: 6, paddingTop: 12, paddingHorizontal: 20 },
  chips: { gap: 8, paddingVertical: 5 },
  failure: { margin: 20 },
});
