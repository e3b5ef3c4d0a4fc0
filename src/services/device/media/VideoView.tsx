import { useEventListener } from 'expo';
import { VideoView as NativeVideoView, useVideoPlayer } from 'expo-video';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { trackVideo } from './audioSession';
import { registerPlayer } from './playing';
import { RemoteImage } from './RemoteImage';
import type { VideoViewProps } from './VideoView.types';

const REPORT_EVERY_SECONDS = 0.25;

/** Whether a video that needs the user's token plays while it is still arriving. */
export const streamsProtectedVideos = true;

export function VideoView(props: VideoViewProps) {
  const { source, poster, fit = 'contain', start, connect, style } = props;
  const { onStatus, onSize, onProgress, onError } = props;
  const [hasPicture, setHasPicture] = useState(false);
  // A new source, as with a renewed token, would create a new player and interrupt the video.
  const [firstSource] = useState({ uri: source.uri, headers: source.headers });
  const player = useVideoPlayer(firstSource, (created) => {
    created.loop = true;
    created.timeUpdateEventInterval = REPORT_EVERY_SECONDS;
    if (start.positionMs) created.currentTime = start.positionMs / 1000;
    if (start.isPlaying) created.play();
  });

  useEffect(() => {
    trackVideo(player, player.playing);
    return () => trackVideo(player, false);
  }, [player]);
  // `pauseAllPlayers` calls this. A muted video may continue.
  useEffect(() => registerPlayer(() => player.muted || player.pause()), [player]);
  useEffect(() => {
    connect({
      play: async () => player.play(),
      pause: async () => player.pause(),
      leave: async () => player.pause(),
      setMuted: async (isMuted) => {
        player.muted = isMuted;
      },
    });
    return () => connect(null);
  }, [connect, player]);

  const report = () => {
    if (player.status !== 'readyToPlay') return;
    onStatus({
      isPlaying: player.playing,
      isMuted: player.muted,
      positionMs: player.currentTime * 1000,
      durationMs: Number.isFinite(player.duration) ? player.duration * 1000 : 0,
    });
  };
  useEventListener(player, 'statusChange', ({ status, error }) => {
    if (status === 'error') onError(new Error(error?.message ?? 'No video'));
    else report();
  });
  useEventListener(player, 'timeUpdate', () => {
    // Android also sends this event while the video is loading. If nothing arrives any more, its player reports an error.
    if (player.status === 'loading') onProgress?.();
    else report();
  });
  const reportPlayback = () => {
    trackVideo(player, player.playing);
    report();
  };
  useEventListener(player, 'playingChange', reportPlayback);
  useEventListener(player, 'mutedChange', reportPlayback);
  useEventListener(player, 'sourceLoad', ({ availableVideoTracks: [track] }) => {
    if (track?.size.width && track.size.height) onSize(track.size.width, track.size.height);
  });

  return (
    <View style={style}>
      <NativeVideoView
        player={player}
        nativeControls={false}
        contentFit={fit}
        // Android's default surface isn't clipped by the view around it.
        surfaceType={fit === 'cover' ? 'textureView' : undefined}
        onFirstFrameRender={() => setHasPicture(true)}
        style={StyleSheet.absoluteFill}
      />
      {poster && !hasPicture ? (
        <RemoteImage source={poster} fit="cover" style={StyleSheet.absoluteFill} />
      ) : null}
    </View>
  );
}
