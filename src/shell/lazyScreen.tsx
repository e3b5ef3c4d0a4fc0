import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { lazyPart } from '@/ui/lazyPart';

const SPINNER_DELAY_MS = 400;

/** A route's screen, whose code is loaded when it is first opened: `lazyScreen(() => import('…'), 'HomeScreen')`. */
export const lazyScreen = <Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
) => lazyPart(importModule, name, Waiting);

/** Most screens come at once: only a slow one is worth a sign. */
function Waiting() {
  const { colors } = useTheme();
  const isSlow = useHasLasted('waiting', SPINNER_DELAY_MS);
  return (
    <View style={styles.waiting}>{isSlow && <ActivityIndicator color={colors.primary} size="large" />}</View>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
