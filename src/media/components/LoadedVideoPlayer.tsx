import { use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { VideoView } from '@/services/device/media/VideoView';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Pressable } from '@/ui/controls/Pressable';
import { useKeepRowRendered } from '@/ui/list/keepRowRendered';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { isInProgress } from '../data/audioTime';
import { createVideoPlayback } from '../stores/videoPlayback';
import { MediaFailureCard } from './MediaFailureCard';
import { useMediaFrame } from './useMediaFrame';
import { VideoControls } from './VideoControls';

export type LoadedVideoPlayerProps = {
  url: string;
  thumbnailUrl?: string | null;
  autoPlay?: boolean;
  showControls?: boolean;
  /** Set this if the video has less space than the window's height. */
  maxHeight?: number;
  /** The chat's owner can renew the video's link. */
  chatId?: string | null;
};

/** `VideoPlayer` loads this file on first use. */
export function LoadedVideoPlayer(props: LoadedVideoPlayerProps) {
  const { url, thumbnailUrl, autoPlay = false, showControls = true, chatId } = props;
  const { sourceFor, requestSourceFor, accountKey } = useProtectedMedia();
  const [playback] = useState(() => createVideoPlayback({ url, chatId, autoPlay }, requestSourceFor));
  useEffect(() => playback.open(), [playback]);
  useEffect(() => playback.update({ url, chatId, autoPlay }), [playback, url, chatId, autoPlay]);
  // Pauses the video when the user leaves the screen, unless a browser shows it as picture-in-picture.
  const isOnTop = use(IsScreenOnTop);
  useEffect(() => {
    if (!isOnTop) playback.leave();
  }, [playback, isOnTop]);

  const { phase, link, view, start } = useStore(playback.screen);
  const aspect = useStore(playback.aspect);
  // Otherwise, a list would remove the row when it scrolls away, and the video would stop.
  useKeepRowRendered(useStore(playback.status, (status) => status !== null && isInProgress(status)));
  const [areControlsShown, setControlsShown] = useState(true);
  const { colors } = useTheme();
  const frame = useMediaFrame(aspect, props.maxHeight);
  const source = sourceFor(link);

  if (phase === 'failed') return <MediaFailureCard kind="video" aspect={aspect} onRetry={playback.retry} />;
  return (
    <View style={[styles.frame, frame]}>
      {source ? (
        <VideoView
          // A new link or another account needs a new view.
          key={`${accountKey}:${view}`}
          source={source}
          poster={thumbnailUrl ? sourceFor(thumbnailUrl) : null}
          start={start}
          connect={playback.connect}
          onStatus={(status) => playback.reportStatus(view, status)}
          onSize={(width, height) => playback.reportSize(view, width, height)}
          onProgress={() => playback.reportProgress(view)}
          onError={(error) => playback.reportError(view, error)}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
      {showControls ? (
        // Screen readers skip this, because they can always reach the controls.
        <Pressable
          role="none"
          accessible={false}
          focusable={false}
          tabIndex={-1}
          onPress={() => setControlsShown(!areControlsShown)}
          feedback="none"
          style={StyleSheet.absoluteFill}
        />
      ) : null}
      {phase === 'loading' ? (
        <View style={[StyleSheet.absoluteFill, styles.veil]}>
          <ActivityIndicator size="large" color={colors.primary} />
        </View>
      ) : null}
      {phase === 'ready' && showControls && areControlsShown ? <VideoControls playback={playback} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    maxHeight: '100%',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  veil: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
    pointerEvents: 'none',
  },
});
