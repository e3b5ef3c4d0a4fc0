/*
 * Picks one of four views for a meeting's transcript, from the meeting's status and the state of
 * its query. The order of the returns matters: loaded lines come first, then a note, then an
 * error, and the skeleton takes what remains. Since data is tested before the error, lines that
 * were already loaded stay visible if a later fetch fails. The lines themselves are left to
 * `Transcript`, under a sticky notice if only part of them was fetched.
 */
import Info from 'lucide-react-native/icons/info';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { StepNote } from '@/meetings/components/StepControls';
import { isFailedMeetingStatus } from '@/meetings/data/meeting';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { Pulse } from '@/ui/motion/Pulse';
import { StickyHead } from '@/ui/ScreenContent';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { useMeetingTranscript } from '../data/transcript';
import type { CitedLine } from '../data/turns';
import { Transcript } from './Transcript';

/**
 * Each row waits 60 longer than the one before. `wait` is also the row's React key, so the values
 * must differ. The cast keeps `opacity` a pair, where TypeScript would infer `number[]`.
 */
const SKELETON_BEATS = [0, 60, 120, 180, 240].map((wait) => ({
  wait,
  up: 800,
  opacity: [0.3, 0.7] as [number, number],
}));

type TranscriptViewerProps = {
  meetingId: string;
  status: string;
  /** The transcript opens at this line once it has loaded completely. */
  cited?: CitedLine;
};

export function TranscriptViewer({ meetingId, status, cited }: TranscriptViewerProps) {
  const { text, formatNumber } = useCopy(getMeetingDetailCopy);
  const { colors } = useTheme();
  // The query only runs for a non-empty id and the status "done", but cached data can be returned
  // with another status.
  const { data, error, isError, isFetching, refetch } = useMeetingTranscript(meetingId, status);

  // The status is tested too, so cached lines stay hidden while the meeting isn't "done". An empty
  // list has length 0 and falls through to the note below.
  if (status === 'done' && data?.segments.length) {
    return (
      <StickyHead
        head={
          data.isCut ? (
            <View style={styles.cut}>
              <StepNote
                boxed
                icon={Info}
                text={text('transcript.cut', { count: formatNumber(data.segments.length) })}
              />
            </View>
          ) : null
        }
      >
        <Transcript meetingId={meetingId} segments={data.segments} cited={cited} />
      </StickyHead>
    );
  }
  // With the status "done", data that gets this far has no lines, so the note says that there is
  // no transcript.
  if (status !== 'done' || data) {
    // A failed meeting gets the same text as an empty transcript. With any other status, the
    // spinner and the pending text show that lines may still come.
    const isOver = status === 'done' || isFailedMeetingStatus(status);
    return (
      <ScreenScroll contentContainerStyle={styles.note}>
        {isOver ? null : <ActivityIndicator size="large" color={colors.primary} />}
        <Text size={14} lineHeight={21} color="mutedForeground" align="center">
          {text(isOver ? 'transcript.none' : 'transcript.pending')}
        </Text>
      </ScreenScroll>
    );
  }
  // Only reached with the status "done" and nothing loaded.
  if (isError) {
    return (
      <ScreenScroll>
        <ErrorState
          variant="screen"
          title={text('transcript.loadFailed')}
          error={error}
          retryLabel={text('action.retry')}
          retrying={isFetching}
          onRetry={() => refetch()}
        />
      </ScreenScroll>
    );
  }
  // The first load: no data and no error yet.
  return (
    <ScreenScroll contentContainerStyle={styles.skeleton}>
      {SKELETON_BEATS.map((beat) => (
        <Pulse key={beat.wait} beat={beat} style={styles.skeletonRow}>
          <View style={[styles.bar, styles.nameBar]} />
          <View style={styles.bar} />
        </Pulse>
      ))}
    </ScreenScroll>
  );
}

const styles = StyleSheet.create({
  note: { alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32 },
  skeleton: { gap: 24, padding: 20 },
  skeletonRow: { gap: 8 },
  bar: { height: 12, borderRadius: 6, backgroundColor: 'rgba(128, 128, 128, 0.3)' },
  nameBar: { width: 70, height: 14 },
  cut: { paddingHorizontal: 20, paddingTop: 10 },
});
