/*
 * Plays one speech or music track in a card with a play button, a title, a seek bar and a
 * transport row. Each mounted player creates one playback object, opens the track in an effect and
 * then renders from the object's `phase` and `status` stores. The child controls send their
 * commands to that same object, so the new state comes back through the stores. When the phase is
 * 'failed', a failure view with a retry button replaces the whole card.
 */
import Music from 'lucide-react-native/icons/music';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useKeepRowRendered } from '@/ui/list/keepRowRendered';
import { isInProgress, resolveTrackDurationMs } from '../data/audioTime';
import { getMediaControlsCopy } from '../mediaControls.copy';
import { getMediaSystemCopy } from '../mediaSystem.copy';
import { createAudioPlayback } from '../stores/audioPlayback';
import { AudioPlayButton } from './AudioPlayButton';
import { AudioPlayerFailed } from './AudioPlayerFailed';
import { AudioSeekBar } from './AudioSeekBar';
import { AudioTransport } from './AudioTransport';

export type LoadedAudioPlayerProps = {
  url: string;
  /** The chat's owner can renew the track's link. */
  chatId?: string | null;
  kind?: 'speech' | 'music';
  title?: string | null;
  coverImageUrl?: string | null;
  autoPlay?: boolean;
  /**
   * A length known before the player reports one. It is weighed against the player's own value in
   * `resolveTrackDurationMs`.
   */
  knownDurationMs?: number | null;
};

/** `AudioPlayer` loads this file on first use. */
export function LoadedAudioPlayer(props: LoadedAudioPlayerProps) {
  const { url, chatId, kind = 'speech', autoPlay = false, coverImageUrl, knownDurationMs } = props;
  // A title of spaces only becomes an empty string, which is why the fallback label below is
  // chosen with `||` and not with `??`.
  const title = props.title?.trim();
  const { requestSourceFor, accountKey } = useProtectedMedia();
  // Created in a state initializer, so every later render uses the same playback. A new one on
  // each render would lose the stores to which the children subscribe.
  const [playback] = useState(() => createAudioPlayback(requestSourceFor));
  // What `open` returns becomes the effect's cleanup. React runs it before the next open, for
  // example when the url changes, and when the player is unmounted.
  useEffect(
    () => playback.open({ url, chatId, autoPlay }),
    // After a switch of accounts, the track is loaded again.
    [playback, url, chatId, autoPlay, accountKey],
  );

  const phase = useStore(playback.phase);
  const status = useStore(playback.status);
  // Otherwise, a list would remove the row when it scrolls away, and the sound would stop.
  useKeepRowRendered(status !== null && isInProgress(status));
  // Null while nobody drags the seek bar. During a drag, the clock shows this value and not the
  // player's position. `??` matters there, as 0 is a real target: with the track at 40000 and the
  // finger at the start, the clock shows 0.
  const [draggedTo, setDraggedTo] = useState<number | null>(null);
  const { colors } = useTheme();
  const { audio } = useCopy(getMediaSystemCopy);
  const copy = useCopy(getMediaControlsCopy);
  const safeErrorCopy = useCopy(getSafeErrorCopy);

  // This return must stay below all the hooks, since React needs the same hooks in the same order
  // on every render.
  if (phase === 'failed') {
    const { retry } = safeErrorCopy;
    return <AudioPlayerFailed message={audio.failedToLoad} retryLabel={retry} onRetry={playback.retry} />;
  }

  // There is no status before the player first reports one, so the bar and the clock start at 0.
  const positionMs = status?.positionMs ?? 0;
  const durationMs = resolveTrackDurationMs(status?.durationMs, knownDurationMs);
  const KindIcon = kind === 'music' ? Music : Volume2;
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <AudioPlayButton playback={playback} coverImageUrl={coverImageUrl} title={title} chatId={chatId} />
      <View style={styles.column}>
        <View style={styles.label}>
          <KindIcon size={14} color={colors.mutedForeground} />
          <Text
            numberOfLines={1}
            size={14}
            weight="medium"
            color={title ? 'cardForeground' : 'mutedForeground'}
            style={styles.title}
          >
            {title || (kind === 'music' ? copy.music : audio.response)}
          </Text>
        </View>
        <AudioSeekBar
          positionMs={positionMs}
          durationMs={durationMs}
          disabled={phase !== 'ready'}
          accessibilityLabel={copy.seek}
          onSeek={playback.seek}
          onScrubbingChange={setDraggedTo}
        />
        <AudioTransport
          playback={playback}
          kind={kind}
          positionMs={draggedTo ?? positionMs}
          durationMs={durationMs}
        />
      </View>
    </View>
  );
}

/**
 * `minWidth: 0` lets the column become narrower than its content, so that a long title is cut off
 * on its one line instead of widening the card.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
  },
  column: { flex: 1, minWidth: 0 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1 },
});
