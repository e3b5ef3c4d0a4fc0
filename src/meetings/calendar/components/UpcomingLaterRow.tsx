/*
 * Draws one event as a row with its start and length, its title, the number of people invited and
 * a button for the notetaker. The row's main area and the button are pressed separately and call
 * different functions of the parent. No state is kept here: the button follows `bot_scheduled` of
 * the event and `isScheduling`, so it changes only when the parent passes new values.
 */
import Check from 'lucide-react-native/icons/check';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { durationMinutes } from '@/meetings/data/meetingFormats';
import { useEventTitle } from '@/meetings/data/shownTitles';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { compactDuration, formatClock24 } from '../data/agenda';
import { getUpcomingAgendaCopy } from '../upcomingAgenda.copy';

type UpcomingLaterRowProps = {
  event: CalendarEvent;
  /**
   * The line between rows is drawn at the top of each row, so the first one goes without.
   */
  isFirst: boolean;
  isScheduling: boolean;
  onPress: () => void;
  /**
   * One callback serves for adding and removing. The row doesn't say which it wants; the parent
   * reads that from `bot_scheduled`.
   */
  onToggleNotetaker: () => void;
};

/** An event below the featured one. The notetaker is a bot that records the call. */
export function UpcomingLaterRow({
  event,
  isFirst,
  isScheduling,
  onPress,
  onToggleNotetaker,
}: UpcomingLaterRowProps) {
  const copy = useCopy(getUpcomingAgendaCopy);
  const { inOwnDigits } = useLocalization();
  const { colors } = useTheme();
  const isCompact = useIsCompact();
  const title = useEventTitle(event.title);
  const { attendees, start_time: start, bot_scheduled: isBooked } = event;
  const clock = inOwnDigits(formatClock24(start));
  // Used for the pressable area and again for the column with the title, since the column can only
  // fill the width that the area around it has been given. It is dropped when the parts are
  // stacked, where `flex: 1` would act on the height.
  const grow = !isCompact && styles.grow;

  // The notetaker button needs a booking or a meeting link. An event that has lost its link but is
  // still booked therefore keeps the button, so that the booking can be removed. An event with
  // neither has nothing to offer. The visible label is the same in both states, so the icon and
  // colours show the difference, and the unbooked button also gets its own accessibility label.
  return (
    <Row
      gap={10}
      stacked={isCompact}
      style={[styles.row, !isFirst && styles.divided, { borderColor: colors.border }]}
    >
      <Pressable accessibilityLabel={`${title}, ${clock}`} onPress={onPress} style={grow}>
        <Row gap={isCompact ? 2 : 12} align="flex-start" stacked={isCompact}>
          <View style={styles.time}>
            <Text size={14} lineHeight={21} weight="semiBold" align="start" style={styles.digits}>
              {clock}
            </Text>
            <Text size={12} color="mutedForeground" align="start">
              {inOwnDigits(compactDuration(durationMinutes(start, event.end_time)))}
            </Text>
          </View>
          <View style={grow}>
            <Text weight="medium" lineHeight={21} align="start" numberOfLines={isCompact ? undefined : 2}>
              {title}
            </Text>
            {attendees.length > 0 ? (
              <Text size={12} color="mutedForeground" align="start">
                {copy.invited(attendees.length)}
              </Text>
            ) : null}
          </View>
        </Row>
      </Pressable>
      {isBooked || event.meeting_url ? (
        <Row>
          <Button
            pill
            size="small"
            weight="medium"
            label={copy.notetaker}
            {...(isBooked
              ? { icon: Check, color: 'primary', fill: withAlpha(colors.primary, 0.16) }
              : {
                  icon: Plus,
                  color: 'mutedForeground',
                  variant: 'outline',
                  accessibilityLabel: copy.addNotetaker,
                })}
            busy={isScheduling}
            spinnerReplaces="content"
            haptic="lightImpact"
            onPress={onToggleNotetaker}
            style={styles.pill}
          />
        </Row>
      ) : null}
    </Row>
  );
}

/**
 * `time` has a minimum width so that titles start at the same place in each row, as long as the
 * times are narrower than 48. `pill` does the same for the button, whose content gives way to a
 * spinner while it is busy: it stays at least 104 wide.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: 12 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  grow: { flex: 1 },
  time: { minWidth: 48 },
  digits: { fontVariant: ['tabular-nums'] },
  pill: { minWidth: 104, paddingHorizontal: 12 },
});
