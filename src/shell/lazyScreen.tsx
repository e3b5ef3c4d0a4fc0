import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { lazyPart } from '@/ui/lazyPart';
import { SurfaceFailure } from '@/ui/overlay/SurfaceBoundary';
import { goBack } from '@/ui/ScreenHeader';
import { shellTexts } from './shellTexts.copy';

const SPINNER_DELAY_MS = 400;

/** A route's screen, whose code is loaded when it is first opened: `lazyScreen(() => import('…'), 'HomeScreen')`. */
export const lazyScreen = <Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
) => lazyPart(importModule, name, Waiting, Missing);

/** Most screens come at once: only a slow one is worth a sign. */
function Waiting() {
  const { colors } = useTheme();
  const isSlow = useHasLasted('waiting', SPINNER_DELAY_MS);
  return (
    <View style={styles.waiting}>{isSlow && <ActivityIndicator color={colors.primary} size="large" />}</View>
  );
}

function Missing({ onRetry }: { onRetry: () => void }) {
  const ui = useIosUiCopy(shellTexts);
  return (
    <SurfaceFailure title={ui('Couldn’t load this page')} leaves="back" onLeave={goBack} onRetry={onRetry} />
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
