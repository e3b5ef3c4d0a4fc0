import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from './controls/ActivityIndicator';
import { useHasLasted } from './hooks/useHasLasted';

const SPINNER_DELAY_MS = 400;

/** Shown while something is loading. A spinner only appears if that takes long. */
export function DelayedSpinner() {
  const { colors } = useTheme();
  const isSlow = useHasLasted('waiting', SPINNER_DELAY_MS);
  return (
    <View style={styles.waiting}>{isSlow && <ActivityIndicator color={colors.primary} size="large" />}</View>
  );
}

const styles = StyleSheet.create({
  waiting: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
