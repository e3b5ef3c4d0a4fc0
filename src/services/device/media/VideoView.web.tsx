/*
 * Plays a video in a browser's own element and reports its state to the parent. `useMediaAddress`
 * supplies an address, an effect puts it on the element, and `whenPlayable` then runs `begin`,
 * which applies `start` and sets `isPlayable`. From then on, the element's events go out through
 * `report`. The parent steers the element with the functions handed over through `connect`.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { playIfAllowed, useMediaAddress, whenPlayable } from './browserMedia';
import { registerPlayer } from './playing';
import type { VideoViewProps } from './VideoView.types';

/**
 * A source with headers is fetched completely before it has an address.
 */
export const streamsProtectedVideos = false;

export function VideoView(props: VideoViewProps) {
  const { source, poster = null, fit = 'contain', start, connect, style } = props;
  const { onStatus, onSize, onProgress, onError } = props;
  const video = useRef<HTMLVideoElement>(null);
  const isPlayable = useRef(false);
  const address = useMediaAddress(source, onError, onProgress);
  // A poster that can't be fetched is left out, without reporting an error for the video.
  const posterAddress = useMediaAddress(poster, () => {});

  // `pauseAllPlayers` calls this. A muted video may continue.
  useEffect(() => registerPlayer(() => video.current?.muted || video.current?.pause()), []);
  useEffect(() => {
    connect({
      play: async () => playIfAllowed(video.current),
      pause: async () => video.current?.pause(),
      leave: async () => {
        if (document.pictureInPictureElement !== video.current) video.current?.pause();
      },
      setMuted: async (isMuted) => {
        if (video.current) video.current.muted = isMuted;
      },
    });
    return () => connect(null);
  }, [connect]);

  const report = () => {
    const { current } = video;
    // The element can send events such as `volumechange` before its media is playable, but the
    // first status tells the parent that the video has loaded.
    if (!current || current.error || !isPlayable.current) return;
    onStatus({
      isPlaying: !current.paused,
      isMuted: current.muted,
      positionMs: current.currentTime * 1000,
      durationMs: Number.isFinite(current.duration) ? current.duration * 1000 : 0,
    });
  };

  // Reads `start` as it is when the media becomes playable, so a change in it doesn't load the
  // video again. `isPlayable` must be set before `report`, which otherwise does nothing. A
  // `positionMs` of 1500 seeks to 1.5 seconds, and 0 skips the seek.
  const begin = useEffectEvent((media: HTMLVideoElement) => {
    isPlayable.current = true;
    if (start.positionMs) media.currentTime = start.positionMs / 1000;
    if (start.isPlaying) playIfAllowed(media).catch(onError);
    report();
  });
  // Sets the source only now, because React adds its listeners after it has created the element.
  useEffect(() => {
    const { current } = video;
    if (!current || !address) return;
    // Listens before the source is set, so that no early event is missed.
    const stopWaiting = whenPlayable(current, () => begin(current));
    current.src = address;
    return () => {
      stopWaiting();
      isPlayable.current = false;
      // This also cancels the download.
      current.removeAttribute('src');
      current.load();
    };
  }, [address]);

  return (
    <View style={style}>
      {/* biome-ignore lint/a11y/useMediaCaption: What the app makes and shows has no captions. */}
      <video
        ref={video}
        poster={posterAddress}
        loop
        playsInline
        preload="metadata"
        onLoadedMetadata={({ currentTarget }) => {
          const { videoWidth, videoHeight } = currentTarget;
          if (videoWidth && videoHeight) onSize(videoWidth, videoHeight);
        }}
        onProgress={onProgress}
        onTimeUpdate={report}
        onSeeked={report}
        onPlay={report}
        onPause={report}
        onVolumeChange={report}
        onError={({ currentTarget }) => onError(new Error(currentTarget.error?.message || 'No video'))}
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: fit }}
      />
    </View>
  );
}
