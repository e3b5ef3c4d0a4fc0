/*
 * Draws one pressable line with the name of the calendar's provider and the state of its last
 * sync. The age of the sync is worked out at render from `last_synced_at` and the clock of useNow,
 * then turned into text by unit.
 */
import Calendar from 'lucide-react-native/icons/calendar';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import type { CalendarConnection } from '@/meetings/data/calendar/connection';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { useNow } from '@/ui/hooks/useNow';
import { Row } from '@/ui/Row';
import { syncFreshness } from '../data/agenda';
import { getUpcomingAgendaCopy } from '../upcomingAgenda.copy';

/** Shows which calendar the agenda comes from, and when it was last synced. */
export function SyncLine({
  connection,
  onOpenSettings,
}: {
  connection: CalendarConnection;
  onOpenSettings: () => void;
}) {
  const copy = useCopy(getUpcomingAgendaCopy);
  const { colors } = useTheme();
  const isCompact = useIsCompact();
  const age = syncFreshness(connection.last_synced_at, useNow());
  // Has one entry for each unit that syncFreshness can return, and each is called with the count.
  // A result of 5 in 'minutes' calls `syncedMinutesAgo(5)`, while `now` ignores the count. A new
  // unit needs an entry here.
  const ages = {
    now: () => copy.syncedJustNow,
    minutes: copy.syncedMinutesAgo,
    hours: copy.syncedHoursAgo,
    days: copy.syncedDaysAgo,
  };

  // The syncing text takes precedence over the age of an earlier sync. If syncFreshness returns
  // nothing, the provider's name stands without a text beside it.
  return (
    <Pressable onPress={onOpenSettings} style={styles.line}>
      <Row gap={8}>
        <View style={[styles.square, { backgroundColor: withAlpha(colors.success, 0.12) }]}>
          <Icon source={Calendar} size={13} color="success" />
        </View>
        <Row gap={isCompact ? 0 : 8} stacked={isCompact} style={styles.shrink}>
          <Text size={13} weight="medium" align="start">
            {connection.platform === 'outlook' ? 'Outlook' : 'Google Calendar'}
          </Text>
          <Text size={12} color="mutedForeground" align="start" style={styles.shrink}>
            {connection.status === 'syncing' ? copy.syncing : age && ages[age.unit](age.count)}
          </Text>
        </Row>
      </Row>
    </Pressable>
  );
}

/**
 * React Native doesn't shrink views by default, so without `shrink` a long text could push past
 * the edge of the row.
 */
const styles = StyleSheet.create({
  line: { minHeight: 44, justifyContent: 'center' },
  square: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 7 },
  shrink: { flexShrink: 1 },
});
