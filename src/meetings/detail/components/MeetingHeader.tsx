/*
 * Shows a meeting's title, a line of facts and, on request, its participants. The facts are date,
 * duration and platform, joined by dots after the missing ones are dropped. The status badge
 * appears until the meeting is done.
 */
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { AvatarStack } from '@/meetings/components/AvatarStack';
import { MeetingStatusBadge } from '@/meetings/components/MeetingStatusBadge';
import type { MeetingDetail } from '@/meetings/data/meeting';
import { getMeetingFormats } from '@/meetings/data/meetingFormats';
import { getPlatformLabel, startOrCreationTime, WIDE_DOT } from '@/meetings/data/meetingLabels';
import { useMeetingTitle } from '@/meetings/data/shownTitles';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { SPEAKER_COLORS } from '@/meetings/transcript/data/turns';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

/**
 * Limits the avatars but not the number beside them: eight listed participants give five avatars
 * and “8 participants”.
 */
const MAX_AVATARS = 5;

export function MeetingHeader({
  detail: { meeting, participants },
  showsPeople,
}: {
  detail: MeetingDetail;
  showsPeople: boolean;
}) {
  const formats = useCopy(getMeetingFormats);
  const uiText = useIosUiCopy(meetingTexts);
  // The listed participants count first. With none listed, a stored count of 4 gives “4
  // participants” without avatars; with no stored count either, the row is left out.
  const count = participants.length || meeting.participant_count || 0;
  // A local recording has no platform to name, so its entry is false and is filtered out before
  // joining.
  const facts = [
    formats.formatDate(startOrCreationTime(meeting), { weekday: 'short', month: 'short', day: 'numeric' }),
    formats.formatDuration(meeting.duration_seconds),
    meeting.platform !== 'local' && getPlatformLabel(meeting.platform, formats),
  ];

  // The title comes from a hook called inside this JSX, so no early return may be placed above it
  // and the call must stay unconditional.
  return (
    <View style={styles.header}>
      <Text role="heading" size={28} lineHeight={34} weight="serif" align="start" numberOfLines={3}>
        {useMeetingTitle(meeting.title)}
      </Text>
      <Row gap={8} style={styles.facts}>
        <Text size={12} weight="medium" color="mutedForeground" align="start">
          {facts.filter(Boolean).join(WIDE_DOT).toUpperCase()}
        </Text>
        {meeting.bot_status === 'done' ? null : <MeetingStatusBadge status={meeting.bot_status} />}
      </Row>
      {showsPeople && count > 0 ? (
        <Row gap={8}>
          {participants.length > 0 ? (
            <AvatarStack
              names={participants.slice(0, MAX_AVATARS).map(({ name }) => name)}
              circleColors={SPEAKER_COLORS}
            />
          ) : null}
          <Text size={13} color="mutedForeground">
            {uiText(count === 1 ? '{{p0}} participant' : '{{p0}} participants', {
              p0: formats.formatNumber(count),
            })}
          </Text>
        </Row>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 8, paddingHorizontal: 20, paddingBottom: 8 },
  facts: { flexWrap: 'wrap' },
});
