import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { lazyPart } from '@/ui/lazyPart';
import type { LoadedVideoPlayerProps } from './LoadedVideoPlayer';
import { useMediaFrame } from './useMediaFrame';

const LoadedVideoPlayer = lazyPart(() =>
  import('./LoadedVideoPlayer').then((module) => module.LoadedVideoPlayer),
);

/** Plays a video in its place. What it takes to do so is loaded with the first one. */
export function VideoPlayer(props: LoadedVideoPlayerProps) {
  const frame = useMediaFrame(16 / 9);
  return (
    <Suspense fallback={<View style={[styles.frame, frame]} />}>
      <LoadedVideoPlayer {...props} />
    </Suspense>
  );
}

const styles = StyleSheet.create({
  frame: { borderRadius: 12, backgroundColor: '#000000' },
});
