/*
 * Decides between the agenda, an error and two empty states, based on the connection and calendar
 * that the parent passes in. Events that are there win over a failure, so a failed reload doesn't
 * take the agenda away. Pressing an event stores it and opens its detail sheet. The stored copy is
 * updated from the list while the event is listed, and by saveNotes as well, so the sheet outlives
 * the event's place in the list. The agenda and the sheet share one function for the notetaker.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import { StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { useCalendarConnection } from '@/meetings/data/calendar/connection';
import type { CalendarEvent, useCalendarEvents } from '@/meetings/data/calendar/events';
import { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { showAlert } from '@/services/alerts';
import { unsentTextsElsewhere } from '@/services/unsent';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ErrorState } from '@/ui/ErrorState';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useStateResetOnLeave } from '@/ui/hooks/useStateResetOnLeave';
import { useToday } from '@/ui/hooks/useToday';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { UnsavedTexts } from '@/ui/UnsavedTexts';
import { NOTES_FORM } from '../data/eventDetails';
import { CalendarEventDetailSheet } from './CalendarEventDetailSheet';
import { SyncLine } from './SyncLine';
import { UpcomingAgenda } from './UpcomingAgenda';

type UpcomingTabProps = {
  calendarConnection: ReturnType<typeof useCalendarConnection>;
  calendar: ReturnType<typeof useCalendarEvents>;
  /** Whether the screen already shows a failure, whose button also reloads the calendar. */
  isFailureShown: boolean;
  onRefresh: () => Promise<unknown>;
  /** Undefined if the user's organisation allows no new meetings. */
  onRecord?: () => void;
  onOpenSettings: () => void;
};

/** Shows the events of the linked calendar, or a way to link one. */
export function UpcomingTab(props: UpcomingTabProps) {
  const { calendarConnection, calendar, isFailureShown, onRefresh, onRecord, onOpenSettings } = props;
  const copy = useCopy(getMeetingsTabCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const [isRetrying, retry] = useSingleFlight(onRefresh);
  // Holds the whole event instead of its id, so that the sheet still has something to show when
  // the list no longer contains it. Leaving the screen resets it to null, which closes the sheet.
  const [pressed, setPressed] = useStateResetOnLeave<CalendarEvent | null>(null);
  const { events, botPendingEventId } = calendar;
  const today = useToday();
  const hasEvents = events.length > 0;
  // An error of the calendar counts only while it is connected. Without a link, the user gets the
  // prompt to connect one instead of an error.
  const hasFailed = calendarConnection.isUnknown || (calendarConnection.isConnected && calendar.isError);
  // An event that has ended is no longer listed, so this keeps its newest version for the open sheet.
  // Repetitions of an event share its id.
  const listed = events.find(({ id, start_time }) => id === pressed?.id && start_time === pressed.start_time);
  // Setting state during render makes React render again at once with the new value. The
  // comparison ends this: in the next pass `pressed` is the listed object itself. Without it, the
  // component would render endlessly.
  if (listed && listed !== pressed) setPressed(listed);
  const selected = listed ?? pressed;
  // The sheet of an event that has ended can't be opened again.
  const notesOfEndedEvents = unsentTextsElsewhere(
    NOTES_FORM,
    [...events, ...(selected ? [selected] : [])].map(({ id }) => id),
  );
  // While loading or after a failure, an event may be missing from the list without having ended.
  // Its draft would then look like one that can't be reached, so the unsaved texts are held back
  // in both cases.
  const isLoading = calendarConnection.isLoading || calendar.isLoading;

  // Only the stored copy is changed here, which matters for an event that is no longer listed. The
  // sheet may have been closed or opened for another event during the wait, so the update checks
  // the id first and leaves null as it is. An error isn't caught here and reaches the caller.
  async function saveNotes(id: string, notes: string) {
    const saved = await calendar.saveNotes(id, notes);
    setPressed((event) => (event?.id === id ? { ...event, ...saved } : event));
  }

  // The direction comes from the event as it was shown when pressed. Failures are handled here
  // with an alert, so callers needn't wait for a result. The chosen function is called detached
  // from `calendar`, so neither of the two may rely on `this`.
  function toggleNotetaker({ id, bot_scheduled: isBooked }: CalendarEvent) {
    (isBooked ? calendar.unscheduleBot : calendar.scheduleBot)(id).catch((error) => {
      console.warn(`[Meetings] Failed to ${isBooked ? 'unschedule' : 'schedule'} notetaker:`, error);
      showAlert(
        copy.error,
        uiText(
          isBooked
            ? "Couldn't remove the notetaker. Please try again."
            : "Couldn't add the notetaker. Please try again.",
        ),
      );
    });
  }

  // The changing `key` mounts a new agenda each day, which also drops a day that was picked
  // before. The sheet stands outside the scroll view and its conditions, so it stays open even
  // when its event was the last one listed. Its own key gives each event id a fresh sheet, while
  // new notes for the same event don't reset it.
  return (
    <>
      <ScreenScroll contentContainerStyle={styles.content}>
        {isLoading || hasFailed ? null : (
          <UnsavedTexts
            texts={notesOfEndedEvents}
            onDiscard={notesOfEndedEvents.discard}
            style={styles.unsaved}
          />
        )}
        {hasEvents && calendarConnection.connection ? (
          <SyncLine connection={calendarConnection.connection} onOpenSettings={onOpenSettings} />
        ) : null}
        {hasEvents ? (
          <UpcomingAgenda
            // On the next day, the agenda shows that day.
            key={today}
            events={events}
            botPendingEventId={botPendingEventId}
            onPressEvent={setPressed}
            onRecord={onRecord}
            onToggleNotetaker={toggleNotetaker}
          />
        ) : hasFailed ? (
          !isFailureShown && <ErrorState title={copy.failedToLoad} onRetry={retry} retrying={isRetrying} />
        ) : calendarConnection.isConnected ? (
          <EmptyState
            icon={CalendarDays}
            title={copy.noUpcomingMeetings}
            description={copy.upcomingDescription}
          />
        ) : (
          <EmptyState
            icon={CalendarDays}
            title={copy.connectCalendar}
            description={copy.disconnectedCalendarDescription}
            actions={[{ label: copy.connectCalendar, onPress: onOpenSettings }]}
          />
        )}
      </ScreenScroll>
      {selected ? (
        <CalendarEventDetailSheet
          key={selected.id}
          event={selected}
          isMutatingBot={botPendingEventId === selected.id}
          onToggleNotetaker={() => toggleNotetaker(selected)}
          onSaveNotes={(notes) => saveNotes(selected.id, notes)}
          onClose={() => setPressed(null)}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  unsaved: { padding: 0, paddingBottom: 20 },
  content: { paddingHorizontal: 20, paddingTop: 6, paddingBottom: 24 },
});
