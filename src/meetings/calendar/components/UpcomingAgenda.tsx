/*
 * Turns a list of events into a week strip, one featured event and a list of the others, all for a
 * single day. That day is the one picked in the strip or else a default worked out from the events
 * and the time, and everything below the strip follows from it. Nothing is loaded or saved here:
 * presses are handed to the parent together with their event. WeekStrip keeps no state and reports
 * a pressed day back to the agenda.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { StepField } from '@/meetings/components/StepControls';
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { getMeetingFormats } from '@/meetings/data/meetingFormats';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useNow } from '@/ui/hooks/useNow';
import { useStateResetOnLeave } from '@/ui/hooks/useStateResetOnLeave';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';
import {
  daysWithEvents,
  defaultSelectedDay,
  eventsOnLocalDay,
  isSameLocalDay,
  localDayKey,
  pickFeaturedEvent,
  weekContaining,
} from '../data/agenda';
import { getUpcomingAgendaCopy } from '../upcomingAgenda.copy';
import { UpcomingFeaturedCard } from './UpcomingFeaturedCard';
import { UpcomingLaterRow } from './UpcomingLaterRow';

type UpcomingAgendaProps = {
  events: CalendarEvent[];
  /**
   * Compared with the id alone, so repetitions of an event that are listed on the same day are all
   * marked as busy.
   */
  botPendingEventId: string | null;
  onPressEvent: (event: CalendarEvent) => void;
  /**
   * Passed on to the featured card, which leaves out its record button if this is undefined.
   */
  onRecord?: () => void;
  onToggleNotetaker: (event: CalendarEvent) => void;
};

/** Shows a week in which the user picks a day, and that day's events. */
export function UpcomingAgenda({
  events,
  botPendingEventId,
  onPressEvent,
  onRecord,
  onToggleNotetaker,
}: UpcomingAgendaProps) {
  const copy = useCopy(getUpcomingAgendaCopy);
  const now = useNow();
  // Null means that the user hasn't picked a day. The default is then worked out again at each
  // render, so it can move along with the events and the time, whereas a picked day stays until
  // the state is reset.
  const [pickedDay, setPickedDay] = useStateResetOnLeave<Date | null>(null);
  const day = pickedDay ?? defaultSelectedDay(events, new Date(now));
  const eventsOfDay = eventsOnLocalDay(events, day);
  const featured = pickFeaturedEvent(eventsOfDay, now);
  // This compares references, so pickFeaturedEvent has to return an element of `eventsOfDay`
  // itself. A copy would pass the filter, and the event would appear twice.
  const otherEvents = eventsOfDay.filter((event) => event !== featured);

  // The keys of the later rows join the id and the start time, because repetitions share an id and
  // React needs keys that differ.
  return (
    <View style={styles.agenda}>
      <WeekStrip selected={day} marked={daysWithEvents(events)} onSelect={setPickedDay} />
      {featured ? (
        <StepField label={copy.nextUp}>
          <UpcomingFeaturedCard
            event={featured}
            now={now}
            onPress={() => onPressEvent(featured)}
            onRecord={onRecord}
          />
        </StepField>
      ) : (
        <Text size={14} color="mutedForeground" align="center" style={styles.free}>
          {copy.noEventsOnDay}
        </Text>
      )}
      {otherEvents.length > 0 ? (
        <StepField label={isSameLocalDay(day, new Date(now)) ? copy.laterToday : copy.later}>
          <View>
            {otherEvents.map((event, index) => (
              <UpcomingLaterRow
                key={`${event.id}:${event.start_time}`}
                event={event}
                isFirst={index === 0}
                isScheduling={event.id === botPendingEventId}
                onPress={() => onPressEvent(event)}
                onToggleNotetaker={() => onToggleNotetaker(event)}
              />
            ))}
          </View>
        </StepField>
      ) : null}
    </View>
  );
}

/**
 * The week is always the one around `selected`. Pressing one of its days therefore moves the
 * highlight but keeps the same days on show.
 */
function WeekStrip({
  selected,
  marked,
  onSelect,
}: {
  selected: Date;
  /**
   * Holds keys in the form that localDayKey gives. A set of Date objects wouldn't work for the
   * lookup below, since two dates for the same day are different objects.
   */
  marked: Set<string>;
  onSelect: (day: Date) => void;
}) {
  const { formatDate, formatNumber } = useCopy(getMeetingFormats);
  const { colors, fontScale, systemFontScale } = useTheme();
  const scale = fontScale * systemFontScale;
  // The circle grows with the number inside it. At a scale of 1.5 it is 48 wide with a radius of
  // 24, so it stays round.
  const circle = { width: 32 * scale, height: 32 * scale, borderRadius: 16 * scale };
  const week = weekContaining(selected);

  // On a narrow screen, the last days of the week are only visible after scrolling.
  const isLateInWeek = week.findIndex((day) => isSameLocalDay(day, selected)) > 3;

  // The index counts from 0, so the fourth day of the week (3) still starts the strip at its
  // beginning, and the fifth (4) starts it at its end.
  return (
    <SideScroll inset={20} startsAtEnd={isLateInWeek}>
      <Row style={[styles.grow, styles.week]}>
        {week.map((day) => {
          // A selected day gets no dot even if it has events, but the dot is still drawn as
          // transparent so that all columns keep the same height. The width never falls below 44:
          // a scale of 0.8 gives 44, and 1.5 gives 66. Some languages end a short weekday with a
          // full stop, which is cut off, so "Mo." becomes "MO".
          const isSelected = isSameLocalDay(day, selected);
          return (
            <Pressable
              key={localDayKey(day)}
              selected={isSelected}
              accessibilityLabel={formatDate(day, { dateStyle: 'full' })}
              haptic="lightImpact"
              onPress={() => onSelect(day)}
              style={[styles.day, { width: Math.max(44, 44 * scale) }]}
            >
              <Text size={11} weight="medium" color={isSelected ? 'foreground' : 'mutedForeground'}>
                {formatDate(day, { weekday: 'short' }).replace(/\.$/, '').toUpperCase()}
              </Text>
              <View style={[styles.circle, circle, isSelected && { backgroundColor: colors.primary }]}>
                <Text
                  weight={isSelected ? 'semiBold' : 'regular'}
                  color={isSelected ? 'primaryForeground' : 'foreground'}
                >
                  {formatNumber(day.getDate())}
                </Text>
              </View>
              <Dot
                size={4}
                color={!isSelected && marked.has(localDayKey(day)) ? colors.mutedForeground : 'transparent'}
              />
            </Pressable>
          );
        })}
      </Row>
    </SideScroll>
  );
}

/**
 * `grow` lets the week take up spare width, which `space-between` then spreads between the days.
 */
const styles = StyleSheet.create({
  agenda: { gap: 20, paddingTop: 4 },
  free: { paddingVertical: 32 },
  grow: { flexGrow: 1 },
  week: { justifyContent: 'space-between' },
  day: { alignItems: 'center', gap: 4, paddingVertical: 2 },
  circle: { alignItems: 'center', justifyContent: 'center' },
});
