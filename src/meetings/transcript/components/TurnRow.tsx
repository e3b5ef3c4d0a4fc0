/*
 * Draws one turn from `buildTurns` as a header with the speaker and time, followed by a paragraph
 * for each line. The row holds no state: the list passes the name and the highlight, and a press
 * on the name hands the speaker's key back through `onEditSpeaker`. Both parts of the header are
 * optional, so a turn can consist of its paragraphs alone.
 */
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { getMeetingFormats } from '@/meetings/data/meetingFormats';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { Row } from '@/ui/Row';
import { getSpeakerColor, type TranscriptTurn } from '../data/turns';

type TurnRowProps = {
  turn: TranscriptTurn;
  /**
   * Passed separately because the turn only has the speaker's key and the lines as they were
   * fetched, while a new name may not be in them yet.
   */
  displayName: string;
  isHighlighted: boolean;
  onEditSpeaker: (speakerKey: string) => void;
};

/** How far the highlight extends above and below the turn. */
const PADDING = 5;

/** Successive lines of one speaker. The name is only shown after another speaker. */
export function TurnRow({ turn, displayName, isHighlighted, onEditSpeaker }: TurnRowProps) {
  const { text, formatTimestamp } = useCopy(getMeetingFormats);
  const labels = useCopy(getIosSurfaceLabelsCopy).meetings;
  const { colors } = useTheme();
  // `showSpeaker` is also false when a pause, a filtered-out line or a cited line has split one
  // speaker's speech. The name can't be pressed in such a row.
  const { speakerKey, showSpeaker, lines } = turn;
  // A turn's start time is null if the transcript has no real timings. An empty result leaves the
  // time out of the header.
  const time = formatTimestamp(turn.startTime);

  // The margin subtracts the padding of two neighbouring rows, so that the highlight's space
  // doesn't push the text apart. With a name, 20 - 2 * 5 = 10, and the two paddings bring the
  // distance between the texts back to 20. Without a name, the margin is 2 and the distance 12.
  return (
    <View
      aria-current={isHighlighted || undefined}
      style={[
        styles.turn,
        { marginTop: (showSpeaker ? 20 : 12) - 2 * PADDING },
        isHighlighted && { backgroundColor: withAlpha(colors.primary, 0.12) },
      ]}
    >
      <Row gap={10}>
        {showSpeaker ? (
          <Pressable
            accessibilityLabel={text('transcript.editSpeaker', { name: displayName })}
            accessibilityHint={labels.renameSpeakerHint}
            haptic="selection"
            onPress={() => onEditSpeaker(speakerKey)}
            style={styles.speaker}
          >
            <Row gap={7}>
              <Dot color={getSpeakerColor(speakerKey)} />
              <Text size={13} weight="semiBold" numberOfLines={1} style={styles.name}>
                {displayName}
              </Text>
            </Row>
          </Pressable>
        ) : null}
        {time ? (
          <Text size={12} color="mutedForeground" style={styles.digits}>
            {time}
          </Text>
        ) : null}
      </Row>
      {lines.map(({ content }, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: by position, a recycled row keeps its paragraphs
        <Text key={position} lineHeight={23} style={position > 0 && styles.paragraph}>
          {content}
        </Text>
      ))}
    </View>
  );
}

/**
 * Both the button and the name can shrink, so a long name is cut to one line. Digits of equal
 * width keep the times aligned from row to row.
 */
const styles = StyleSheet.create({
  turn: { paddingHorizontal: 10, paddingVertical: PADDING, borderRadius: 10, borderCurve: 'continuous' },
  speaker: { minHeight: 24, flexShrink: 1, justifyContent: 'center' },
  name: { flexShrink: 1 },
  digits: { fontVariant: ['tabular-nums'] },
  paragraph: { marginTop: 6 },
});
