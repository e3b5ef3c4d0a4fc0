/*
 * Lists the next events of the calendar, with a button to all meetings below them. agendaRows
 * selects and formats the events for the current time, and Entry lays out one of them and decides
 * where a press leads. `onOpenMeetings` is the common way out: for the button, for an event
 * without a meeting, and for a call link that fails to open.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { openWithSystem } from '@/services/device/pages/webPage';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Chevron } from '@/ui/controls/Chevron';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useNow } from '@/ui/hooks/useNow';
import { Row } from '@/ui/Row';
import { getChipEmptyStateCopy } from '../chipEmptyState.copy';
import { type AgendaRow, agendaRows } from '../data/agenda';
import { getHomeDesignCopy } from '../homeDesign.copy';

type Props = { events: CalendarEvent[]; onOpenMeetings: () => void };

export function TodayAgenda({ events, onOpenMeetings }: Props) {
  const { intlLocale } = useLocalization();
  const { allMeetings } = useCopy(getHomeDesignCopy);
  // The selection depends on the time as well as on the events, so a row disappears once its event
  // has ended, even if `events` stays the same.
  const rows = agendaRows(events, intlLocale, useNow());
  // Without rows, the button is left out too.
  if (rows.length === 0) return null;

  // The key can't repeat, because upcomingHomeEvents keeps one event for each pair of id and
  // start.
  return (
    <>
      {rows.map((row) => (
        <Entry key={`${row.event.id}:${row.event.start_time}`} row={row} onOpenMeetings={onOpenMeetings} />
      ))}
      <Button
        variant="plain"
        textSize={14}
        weight="medium"
        label={allMeetings}
        onPress={() => onOpenMeetings()}
      />
    </>
  );
}

/**
 * The join button is a sibling of the pressable area, not a child, so that each has its own press
 * and its own accessibility label.
 */
function Entry({ row, onOpenMeetings }: { row: AgendaRow; onOpenMeetings: () => void }) {
  const { colors } = useTheme();
  const { word, label } = useCopy(getChipEmptyStateCopy);
  const { event, day, time, live, joinable } = row;
  const { meeting_id: id, meeting_url } = event;
  const title = event.title || label.nextMeeting;
  // This one value decides between the join button and the chevron, so a row has exactly one of
  // them.
  const callUrl = joinable ? meeting_url : null;

  // An event with a meeting id opens that meeting's page. A rejected attempt to open the call is
  // caught, and leads to the list of meetings instead of an unhandled rejection.
  return (
    <Row gap={12} style={[styles.row, { borderBottomColor: colors.border }]}>
      <Pressable
        accessibilityLabel={`${title}, ${day}, ${time}`}
        onPress={() => (id ? router.push({ pathname: '/meeting/[id]', params: { id } }) : onOpenMeetings())}
        style={styles.main}
      >
        <Row gap={12}>
          <View style={styles.lines}>
            <Text size={12} weight="medium" color={live ? 'primary' : 'mutedForeground'} align="start">
              {[day, time, live && word.inProgress].filter(Boolean).join(' · ')}
            </Text>
            <Text weight="medium" align="start" numberOfLines={2}>
              {title}
            </Text>
          </View>
          {!callUrl && <Chevron />}
        </Row>
      </Pressable>
      {callUrl ? (
        <Button
          pill
          size="small"
          label={word.join}
          accessibilityLabel={`${word.join}: ${title}`}
          onPress={() => openWithSystem(callUrl).catch(() => onOpenMeetings())}
        />
      ) : null}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { borderBottomWidth: StyleSheet.hairlineWidth },
  main: { flex: 1, minHeight: 63, justifyContent: 'center', paddingVertical: 10 },
  lines: { flex: 1, gap: 3 },
});
