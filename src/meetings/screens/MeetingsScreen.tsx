/*
 * Shows the meetings of the user in two tabs, upcoming calendar events and past meetings, with a
 * banner for a meeting in progress above them. Past meetings, the calendar connection and the
 * calendar's events come from three hooks, whose results go down whole to the two tab bodies.
 * Until the past meetings have loaded, a skeleton takes the place of both the tabs and their
 * content, whichever tab is chosen. One sheet state decides between the settings and the new
 * meeting sheet, though a visible recorder opens the latter as well. Meetings are opened through
 * one shared function, which pushes the detail route.
 */
import { router, useIsFocused } from 'expo-router';
import Plus from 'lucide-react-native/icons/plus';
import Settings from 'lucide-react-native/icons/settings';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useMeetingTitle } from '@/meetings/data/shownTitles';
import { haptics } from '@/services/device/system/haptics';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useStateResetOnLeave } from '@/ui/hooks/useStateResetOnLeave';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { MeetingSettingsModal } from '../calendar/components/MeetingSettingsModal';
import { UpcomingTab } from '../calendar/components/UpcomingTab';
import { getMeetingSettingsCopy } from '../calendar/meetingSettings.copy';
import { MeetingStatusBadge } from '../components/MeetingStatusBadge';
import { MeetingTabs } from '../components/MeetingTabs';
import { NewMeetingSheet } from '../create/components/NewMeetingSheet';
import { useCalendarConnection } from '../data/calendar/connection';
import { useCalendarEvents } from '../data/calendar/events';
import type { MeetingRecord } from '../data/meeting';
import { meetingStatusBadge } from '../data/meetingLabels';
import { MeetingsSkeleton } from '../list/components/MeetingsSkeleton';
import { PastMeetingList } from '../list/components/PastMeetingList';
import { usePastMeetings } from '../list/data/usePastMeetings';
import { getMeetingsTabCopy } from '../list/meetingsTab.copy';
import { getMeetingDetailCopy } from '../meetingDetail.copy';
import { getMeetingsCopy } from '../meetings.copy';
import { ParkedRecordings } from '../recording/components/ParkedRecordings';
import { useMeetingRecording } from '../recording/stores/recordings';

type Tab = 'upcoming' | 'past';

/**
 * Needs nothing but an `id`, so list rows and the active banner can pass a whole record, while a
 * newly created meeting passes its bare id wrapped in an object.
 */
function openMeeting({ id }: { id: string }) {
  haptics.lightImpact();
  router.push({ pathname: '/meeting/[id]', params: { id } });
}

export function MeetingsScreen() {
  const copy = useCopy(getMeetingsTabCopy);
  const { common } = useCopy(getMeetingsCopy);
  const settingsCopy = useCopy(getMeetingSettingsCopy);
  const past = usePastMeetings();
  const calendarConnection = useCalendarConnection();
  // The connection hook must come first, because its `isConnected` is the argument of the events
  // hook.
  const calendar = useCalendarEvents(calendarConnection.isConnected);
  // Starts the three requests together. The promise resolves once all have finished and rejects at
  // the first rejection, which doesn't stop the other two.
  const refresh = () => Promise.all([past.refetch(), calendarConnection.refetch(), calendar.refetch()]);
  // Only the error banner's button goes through `retry`. Pulling to refresh calls `refresh` or
  // `past.refetch` directly, so it doesn't set `isRetrying`.
  const [isRetrying, retry] = useSingleFlight(refresh);
  // Null means that no tab has been chosen yet. Meanwhile the tab bar falls back to 'upcoming',
  // and the content does too, since it tests for 'past' alone. The choice below sets state during
  // rendering, which is allowed here because the null check stops it from repeating. If the user
  // or a new meeting sets a tab while the calendar is still loading, that choice stands.
  const [tab, setTab] = useState<Tab | null>(null);
  // A single value for both sheets, so opening one replaces the other, and `closeSheet` serves
  // both.
  const [sheet, setSheet] = useStateResetOnLeave<'new' | 'settings' | null>(null);
  const isRecorderShown = useMeetingRecording().session.uiVisible;
  const isFocused = useIsFocused();

  // Chooses the first tab only once, so that events that load later don't switch it.
  if (tab === null && !calendar.isLoading) setTab(calendar.events.length > 0 ? 'upcoming' : 'past');

  const closeSheet = () => setSheet(null);
  const openSettings = () => setSheet('settings');
  // The hook is the condition itself, so it runs on every render and the order of hooks stays the
  // same. When the feature isn't allowed, `newMeeting` is undefined: the plus button disappears,
  // and both tab bodies receive undefined instead of a handler.
  const newMeeting = useEnterpriseFeatureAllowed('meetings') ? () => setSheet('new') : undefined;

  const actions = (
    <>
      <IconButton icon={Settings} label={settingsCopy.title} color="mutedForeground" onPress={openSettings} />
      {newMeeting ? (
        <IconButton
          icon={Plus}
          label={common.newMeeting}
          color="primary"
          fill="accentSoft"
          onPress={newMeeting}
        />
      ) : null}
    </>
  );

  // On the past tab, pulling down reloads the past meetings alone; otherwise it reloads all three
  // sources. The error banner is in the head, so it is visible on both tabs, and `isFailureShown`
  // tells the upcoming tab about it.
  return (
    <ScreenFrame
      name={common.meetings}
      entrance="rise"
      actions={actions}
      onRefresh={tab === 'past' ? past.refetch : refresh}
      head={
        <>
          <Text role="heading" size={34} lineHeight={42} weight="serif" align="start" style={styles.title}>
            {common.meetings}
          </Text>
          {past.isError ? (
            <ErrorState
              title={copy.failedToLoad}
              onRetry={retry}
              retrying={isRetrying}
              style={styles.banner}
            />
          ) : null}
          {past.activeMeeting ? <ActiveMeeting meeting={past.activeMeeting} /> : null}
          <ParkedRecordings />
          {past.isLoading ? null : (
            <MeetingTabs
              value={tab ?? 'upcoming'}
              onChange={setTab}
              tabs={[
                { value: 'upcoming', label: copy.upcoming, count: calendar.events.length },
                { value: 'past', label: copy.past, count: past.count },
              ]}
            />
          )}
        </>
      }
    >
      {past.isLoading ? (
        <ScreenScroll>
          <MeetingsSkeleton />
        </ScreenScroll>
      ) : tab === 'past' ? (
        <PastMeetingList past={past} onOpen={openMeeting} onNewMeeting={newMeeting} />
      ) : (
        <UpcomingTab
          calendarConnection={calendarConnection}
          calendar={calendar}
          isFailureShown={past.isError}
          onRefresh={refresh}
          onRecord={newMeeting}
          onOpenSettings={openSettings}
        />
      )}
      <MeetingSettingsModal visible={sheet === 'settings'} onClose={closeSheet} />
      <NewMeetingSheet
        // Also shows a recording or an upload. Hidden under other screens, because the chat screen has its own sheet.
        visible={isFocused && (sheet === 'new' || isRecorderShown)}
        onClose={closeSheet}
        onMeetingCreated={(id) => {
          // Switches the tab before navigating, so that going back from the new meeting leads to
          // the list of past ones. It also settles the first choice of a tab if that was still
          // open.
          setTab('past');
          openMeeting({ id });
        }}
      />
    </ScreenFrame>
  );
}

/**
 * The badge and the spoken label both derive from `bot_status`, so a screen reader hears the
 * status that the icon shows, after the title and a comma. A change to one needs the same change
 * in the other.
 */
function ActiveMeeting({ meeting }: { meeting: MeetingRecord }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { colors } = useTheme();
  const title = useMeetingTitle(meeting.title);
  return (
    <ListRow
      icon={<MeetingStatusBadge status={meeting.bot_status} />}
      label={title}
      labelProps={{ size: 14, numberOfLines: 1 }}
      accessibilityLabel={`${title}, ${text(meetingStatusBadge(meeting.bot_status).label)}`}
      chevron
      feedback="fade"
      onPress={() => openMeeting(meeting)}
      style={[styles.banner, { backgroundColor: withAlpha(colors.primary, 0.08) }]}
    />
  );
}

const styles = StyleSheet.create({
  title: { paddingHorizontal: 20, paddingBottom: 8 },
  banner: { marginHorizontal: 20, marginBottom: 8 },
});
