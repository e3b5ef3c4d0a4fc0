import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { SkeletonBox } from '@/ui/SkeletonBox';
import { useMeetingTranscript } from '../data/transcript';
import { Transcript } from './Transcript';

type TranscriptViewerProps = {
  meetingId: string;
  status: string;
  /** It opens at the line with this index, once the whole transcript is there. */
  citedSegment?: number;
};

export function TranscriptViewer({ meetingId, status, citedSegment }: TranscriptViewerProps) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { colors } = useTheme();
  const { data, isError, isFetching, refetch } = useMeetingTranscript(meetingId, status);

  if (status === 'done' && data?.segments.length) {
    return <Transcript meetingId={meetingId} segments={data.segments} citedSegment={citedSegment} />;
  }
  if (status !== 'done' || data) {
    return (
      <View style={styles.note}>
        {status === 'done' ? null : <ActivityIndicator size="large" color={colors.primary} />}
        <Text size={14} lineHeight={21} color="mutedForeground" align="center">
          {text(status === 'done' ? 'transcript.none' : 'transcript.pending')}
        </Text>
      </View>
    );
  }
  if (isError) {
    return (
      <ErrorState
        variant="screen"
        title={text('transcript.loadFailed')}
        retryLabel={text('action.retry')}
        retrying={isFetching}
        onRetry={() => refetch()}
      />
    );
  }
  return (
    <View style={styles.skeleton}>
      {[0, 1, 2, 3, 4].map((row) => (
        <View key={row} style={styles.skeletonRow}>
          <SkeletonBox variant="pulse" width={70} height={14} />
          <SkeletonBox variant="pulse" width="100%" height={12} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  note: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32 },
  skeleton: { flex: 1, gap: 24, padding: 20 },
  skeletonRow: { gap: 8 },
});
