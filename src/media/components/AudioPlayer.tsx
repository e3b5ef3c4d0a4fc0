import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { lazyPart } from '@/ui/lazyPart';
import type { LoadedAudioPlayerProps } from './LoadedAudioPlayer';

const LoadedAudioPlayer = lazyPart(() =>
  import('./LoadedAudioPlayer').then((module) => module.LoadedAudioPlayer),
);

/** Plays a recording or a piece of music. What it takes to do so is loaded with the first one. */
export function AudioPlayer(props: LoadedAudioPlayerProps) {
  const { colors } = useTheme();
  const place = <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]} />;
  return (
    <Suspense fallback={place}>
      <LoadedAudioPlayer {...props} />
    </Suspense>
  );
}

const styles = StyleSheet.create({
  card: { height: 104, borderRadius: 16, borderWidth: StyleSheet.hairlineWidth },
});
