import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { Row } from '@/ui/Row';
import { isActiveStatus } from '../data/meeting';
import { meetingStatusBadge } from '../data/meetingLabels';
import { getMeetingDetailCopy } from '../meetingDetail.copy';

export function MeetingStatusBadge({ status }: { status: string }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { label, tone } = meetingStatusBadge(status);
  const color = useTheme().colors[tone];
  return (
    <Row gap={5} style={[styles.badge, { backgroundColor: withAlpha(color, 0.12) }]}>
      {isActiveStatus(status) ? <Dot size={5} color={color} /> : null}
      <Text size={12} weight="medium" color={color}>
        {text(label)}
      </Text>
    </Row>
  );
}

const styles = StyleSheet.create({ badge: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 999 } });
