/*
 * Draws one meeting as a list row: a rail with date and duration, then title, status and details,
 * and a retry button if the transcription can be retried. The strings are mostly worked out before
 * the markup, and the accessibility label reuses some of them. The card changes no data itself,
 * but hands the meeting to its parent's callbacks. The swipe state is shared between the press
 * handler and the SwipeToDelete wrapper. In the compact layout, the columns are stacked and the
 * line limits dropped.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { MeetingStatusBadge } from '@/meetings/components/MeetingStatusBadge';
import { useMeetingFailure } from '@/meetings/components/useMeetingFailure';
import type { MeetingRecord } from '@/meetings/data/meeting';
import { getMeetingFormats } from '@/meetings/data/meetingFormats';
import {
  getPlatformLabel,
  isMeetingRetryable,
  meaningfulTopics,
  meetingStatusBadge,
  startOrCreationTime,
  WIDE_DOT,
} from '@/meetings/data/meetingLabels';
import { useMeetingTitle } from '@/meetings/data/shownTitles';
import { recordingTexts, STILL_ON_DEVICE } from '@/meetings/recording/recordingTexts.copy';
import { useIsUnsentHere } from '@/meetings/recording/stores/recordings';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { useSwipe } from '@/ui/list/SwipeAction';
import { Row } from '@/ui/Row';
import { meetingListTitle, progressLine } from '../data/meetingList';
import { SwipeToDelete } from './SwipeToDelete';

/**
 * The callbacks receive the whole meeting, so a list can pass the same functions to each card.
 */
type MeetingCardProps = {
  meeting: MeetingRecord;
  onPress: (meeting: MeetingRecord) => void;
  onDelete: (meeting: MeetingRecord) => void;
  onRetry: (meeting: MeetingRecord) => void;
};

/** The width of the column with the date and duration. */
export const RAIL_WIDTH = 46;
/**
 * Used both between the rail and the body and in the retry button's margin. The two must agree, or
 * the button no longer lines up with the title.
 */
const GAP = 14;

export function MeetingCard({ meeting, onPress, onDelete, onRetry }: MeetingCardProps) {
  const formats = useCopy(getMeetingFormats);
  const { text, formatNumber, formatDate, formatDuration } = formats;
  const recordingText = useIosUiCopy(recordingTexts);
  const { fontScale } = useTheme();
  const { isRtl } = useReadingDirection();
  const isCompact = useIsCompact();
  const swipe = useSwipe(meeting.id);
  const failure = useMeetingFailure(meeting);
  const isUnsent = useIsUnsentHere(meeting.id);

  const { bot_status: status, participant_count: participants } = meeting;
  const isDone = status === 'done';
  // This may be missing. The title then gets an invalid Date made from NaN, because a Date made
  // from null would mean 1970.
  const time = startOrCreationTime(meeting);
  const date = formatDate(time, { month: 'short', day: 'numeric' }).toUpperCase();
  const progress = progressLine(meeting);
  const title = useMeetingTitle(meeting.title);
  // The first match wins: a recording that is still on this device, then a failure, then the
  // progress. While a recording is unsent, the card therefore shows no failure.
  const statusLine = isUnsent ? recordingText(STILL_ON_DEVICE) : (failure ?? (progress && text(progress)));
  // Missing entries are filtered out before joining. This includes a participant count of 0, which
  // would otherwise appear as a bare "0".
  const meta = [
    getPlatformLabel(meeting.platform, formats),
    participants && text('detail.participants', { count: formatNumber(participants) }),
  ];
  // Shows at most two topics, and none before the meeting is done. The empty string makes the line
  // below disappear.
  const topics = isDone ? meaningfulTopics(meeting.key_topics).slice(0, 2).join(WIDE_DOT) : '';
  const canRetry = isMeetingRetryable(meeting);
  // Grows with the user's font size but never gets narrower than 46: a scale of 1.5 gives 69, and
  // 0.8 still gives 46. At 1.5, the retry button starts at 69 + 14 = 83.
  const railWidth = RAIL_WIDTH * Math.max(fontScale, 1);
  // The handler below treats a name other than "retry" as a request to delete, so a further action
  // needs its own branch there.
  const actions = [
    { name: 'delete', label: text('card.delete') },
    ...(canRetry ? [{ name: 'retry', label: text('card.retryTranscription') }] : []),
  ];

  // Returns null without content, so that an empty line leaves no gap in the body.
  const line = (content: string | null, limit: number) =>
    content ? (
      <Text
        size={13}
        lineHeight={18}
        color="mutedForeground"
        align="start"
        numberOfLines={isCompact ? undefined : limit}
      >
        {content}
      </Text>
    ) : null;

  // A press on a swiped card doesn't open the meeting. The retry button sits outside the card's
  // Pressable, so that pressing it can't open the meeting either, but inside SwipeToDelete, as a
  // part of the same row.
  return (
    <SwipeToDelete swipe={swipe} label={text('card.delete')} onDelete={() => onDelete(meeting)}>
      <Pressable
        feedback="highlight"
        accessibilityLabel={[title, date, !isDone && text(meetingStatusBadge(status).label), statusLine]
          .filter(Boolean)
          .join(', ')}
        accessibilityActions={actions}
        onAccessibilityAction={({ nativeEvent }) =>
          (nativeEvent.actionName === 'retry' ? onRetry : onDelete)(meeting)
        }
        onPress={() => swipe.isSwiped || onPress(meeting)}
        style={styles.card}
      >
        <Row gap={isCompact ? 4 : GAP} align="flex-start" stacked={isCompact}>
          <Row
            gap={isCompact ? 8 : 2}
            stacked={!isCompact}
            style={!isCompact && [styles.rail, { width: railWidth }]}
          >
            <Text size={11} weight="medium" align="start">
              {date}
            </Text>
            <Text size={12} color="mutedForeground" align="start" style={styles.digits}>
              {formatDuration(meeting.duration_seconds)}
            </Text>
          </Row>
          <View style={[styles.body, !isCompact && styles.grow]}>
            <Row gap={isCompact ? 4 : 8} align="flex-start" stacked={isCompact}>
              <Text
                weight="semiBold"
                lineHeight={21}
                align="start"
                numberOfLines={isCompact ? undefined : 2}
                style={styles.shrink}
              >
                {meetingListTitle(title, new Date(time ?? Number.NaN))}
              </Text>
              {isDone ? null : (
                <Row>
                  <MeetingStatusBadge status={status} />
                </Row>
              )}
            </Row>
            {line(meta.filter(Boolean).join(' · '), 1)}
            {line(topics, 1)}
            {line(statusLine, 2)}
          </View>
          {isCompact ? null : (
            <View style={styles.chevron}>
              <Icon source={isRtl ? ChevronLeft : ChevronRight} size={16} color="mutedForeground" />
            </View>
          )}
        </Row>
      </Pressable>
      {canRetry ? (
        <Row style={[styles.retry, !isCompact && { marginStart: railWidth + GAP }]}>
          <Button
            variant="outline"
            icon={RotateCcw}
            textSize={13}
            iconSize={14}
            label={text('card.retryTranscription')}
            onPress={() => onRetry(meeting)}
            style={styles.shrink}
          />
        </Row>
      ) : null}
      <Divider inset={20} />
    </SwipeToDelete>
  );
}

/**
 * Tabular digits are equally wide, so the durations of neighbouring cards line up. The retry row
 * needs no top padding, since the card above it already ends with 14.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: 20, paddingVertical: 14 },
  rail: { paddingTop: 3 },
  digits: { fontVariant: ['tabular-nums'] },
  body: { gap: 3 },
  grow: { flex: 1 },
  // Otherwise, a long URL as the title would push its neighbour out of the row.
  shrink: { flexShrink: 1, minWidth: 0 },
  chevron: { alignSelf: 'center' },
  retry: { paddingHorizontal: 20, paddingBottom: 14 },
});
