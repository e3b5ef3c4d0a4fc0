import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { lazyPart } from '@/ui/lazyPart';

/** Plays a recording or a piece of music. The code for it is loaded with the first player. */
export const AudioPlayer = lazyPart(() => import('./LoadedAudioPlayer'), 'LoadedAudioPlayer', EmptyCard);

function EmptyCard() {
  const { colors } = useTheme();
  return <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]} />;
}

const styles = StyleSheet.create({
  card: { height: 104, borderRadius: 16, borderWidth: StyleSheet.hairlineWidth },
});
