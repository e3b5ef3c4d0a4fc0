import { StyleSheet, View } from 'react-native';
import { lazyPart } from '@/ui/lazyPart';
import { useMediaFrame } from './useMediaFrame';

/** Plays a video inline. The code for it is loaded with the first player. */
export const VideoPlayer = lazyPart(() => import('./LoadedVideoPlayer'), 'LoadedVideoPlayer', EmptyFrame);

function EmptyFrame() {
  const frame = useMediaFrame(16 / 9);
  return <View style={[styles.frame, frame]} />;
}

const styles = StyleSheet.create({
  frame: { borderRadius: 12, backgroundColor: '#000000' },
});
