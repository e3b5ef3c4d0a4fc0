/*
 * Shows a meeting's status as a small tinted tag, with a dot in front while `isActiveStatus` holds
 * for it. The label and the colour both come from `meetingStatusBadge`.
 */
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Dot } from '@/ui/Dot';
import { Tag } from '@/ui/Tag';
import { isActiveStatus } from '../data/meeting';
import { meetingStatusBadge } from '../data/meetingLabels';
import { getMeetingDetailCopy } from '../meetingDetail.copy';

export function MeetingStatusBadge({ status }: { status: string }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { colors } = useTheme();
  // `tone` is a key of the theme's colours: the tag takes the key itself, while the dot gets the
  // colour looked up from it.
  const { label, tone } = meetingStatusBadge(status);
  return (
    <Tag
      label={text(label)}
      icon={isActiveStatus(status) ? <Dot size={5} color={colors[tone]} /> : undefined}
      color={tone}
      fill={0.12}
      labelProps={{ size: 12, weight: 'medium' }}
      style={styles.badge}
    />
  );
}

const styles = StyleSheet.create({ badge: { gap: 5, paddingVertical: 2 } });
