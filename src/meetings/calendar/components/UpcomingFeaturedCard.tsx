/*
 * Draws a card with the facts of one event, and below them the buttons to join its call and to
 * record. The facts form a pressable area of their own beside the buttons, not around them, so
 * pressing a button doesn't also open the event. The card keeps no state: the event, the time and
 * the actions come from the parent, except that joining goes straight to joinCall.
 */
import Mic from 'lucide-react-native/icons/mic';
import Video from 'lucide-react-native/icons/video';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { AvatarStack } from '@/meetings/components/AvatarStack';
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { useEventTitle } from '@/meetings/data/shownTitles';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { formatClockRange, isEventLive } from '../data/agenda';
import { joinCall } from '../data/joinCall';
import { getUpcomingAgendaCopy } from '../upcomingAgenda.copy';

type UpcomingFeaturedCardProps = {
  event: CalendarEvent;
  /**
   * The parent picks the featured event with this same value, so that choice and the live mark are
   * based on the same moment.
   */
  now: number;
  onPress: () => void;
  /**
   * If undefined, the record button is left out and the join button has the row to itself.
   */
  onRecord?: () => void;
};

/** The event in progress, or else the first of the day. */
export function UpcomingFeaturedCard({ event, now, onPress, onRecord }: UpcomingFeaturedCardProps) {
  const copy = useCopy(getUpcomingAgendaCopy);
  const { inOwnDigits } = useLocalization();
  const { colors } = useTheme();
  const isCompact = useIsCompact();
  const title = useEventTitle(event.title);
  const { attendees, meeting_url: link } = event;
  // One string serves both the visible text and the accessibility label, so the two can't drift
  // apart. It looks like "14:00 – 15:00".
  const clock = inOwnDigits(formatClockRange(event));
  // Counts all attendees, while the avatars stop at four: with seven invited, four avatars stand
  // beside a count of seven.
  const invited = copy.invited(attendees.length);
  // `flex: 1` shares out the width while the buttons are side by side. Once they are stacked, it
  // would act on their height instead, so it is dropped. React Native ignores `false` in a style.
  const growStyle = !isCompact && styles.grow;

  // The inner row for the live mark is rendered even when it is empty. With `space-between`, a
  // clock without a sibling would move to the start of the line. An event without a link keeps its
  // join button, but disabled; the check in `onPress` also tells TypeScript that the link is
  // there.
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.primary }]}>
      <Pressable accessibilityLabel={`${title}, ${clock}, ${invited}`} onPress={onPress} style={styles.facts}>
        <Row stacked={isCompact} style={styles.top}>
          <Row gap={6}>
            {isEventLive(event, now) ? (
              <>
                <Dot color={colors.primary} />
                <Text size={11} weight="semiBold" color="primary">
                  {copy.liveNow.toUpperCase()}
                </Text>
              </>
            ) : null}
          </Row>
          <Text size={13} color="mutedForeground" align="start" style={styles.digits}>
            {clock}
          </Text>
        </Row>
        <Text
          size={22}
          lineHeight={29}
          weight="semiBold"
          align="start"
          numberOfLines={isCompact ? undefined : 2}
        >
          {title}
        </Text>
        {attendees.length > 0 ? (
          <Row gap={8}>
            <AvatarStack names={attendees.slice(0, 4).map(({ name, email }) => name ?? email ?? '')} />
            <Text size={13} color="mutedForeground">
              {invited}
            </Text>
          </Row>
        ) : null}
      </Pressable>
      <Row gap={10} stacked={isCompact}>
        <Button
          icon={Video}
          label={copy.join}
          disabled={!link}
          disabledOpacity={0.35}
          haptic="mediumImpact"
          onPress={() => link && joinCall(link)}
          style={growStyle}
        />
        {onRecord ? (
          <Button
            variant="outline"
            icon={Mic}
            label={copy.record}
            haptic="lightImpact"
            onPress={onRecord}
            style={growStyle}
          />
        ) : null}
      </Row>
    </View>
  );
}

/**
 * `tabular-nums` gives all digits the same width, so the clock doesn't shift as its numbers
 * change.
 */
const styles = StyleSheet.create({
  card: { gap: 16, padding: 16, borderRadius: 16, borderWidth: 1 },
  facts: { gap: 8 },
  top: { justifyContent: 'space-between' },
  digits: { fontVariant: ['tabular-nums'] },
  grow: { flex: 1 },
});
