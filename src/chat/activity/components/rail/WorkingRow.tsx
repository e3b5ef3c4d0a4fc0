import { StyleSheet, View } from 'react-native';
import { describeStatus } from '@/chat/activity/data/draftPhases';
import { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import { useCopy } from '@/i18n/useCopy';
import { Text } from '@/ui/controls/Text';
import { ActivityIcon } from './ActivityIcon';
import { ElapsedTime } from './ElapsedTime';

type WorkingRowProps = {
  /** Whether to show this row. */
  showMark?: boolean;
  /** Whether a question or approval is shown instead. */
  waitingOnUser?: boolean;
  statusLabel?: string | null;
  turnStartedAtMs?: number;
};

/** No status, or a general one, which the service only sends in English. The app shows its own text instead. */
const GENERIC_STATUS = /^(?:analyzing|thinking|working|busy|)$/i;

/** Shown while a turn is running and has no steps, thoughts or text yet. */
export function WorkingRow({ showMark, waitingOnUser, statusLabel, turnStartedAtMs }: WorkingRowProps) {
  const copy = useCopy(getTurnToolsCopy);
  if (!showMark || waitingOnUser) return null;
  const status = describeStatus(statusLabel, copy);

  return (
    <View style={styles.row}>
      <ActivityIcon active tone="working" />
      <Text role="status" numberOfLines={1} weight="medium" style={styles.label}>
        {GENERIC_STATUS.test(status) ? copy.thinking : status}
      </Text>
      <ElapsedTime startedAtMs={turnStartedAtMs} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { flexShrink: 1 },
});
