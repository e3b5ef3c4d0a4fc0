/*
 * Provides the screens that stand in for a page: one while it loads, and two after it has stopped.
 * They hold no state and never retry by themselves. The caller decides when to show them, and its
 * callback does the restart.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { StyleSheet, View } from 'react-native';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';

/** Covers a page until it has loaded. */
export function PageLoading({ label }: { label: string }) {
  // The page can stay mounted beneath this cover and go on loading, as in `SiteRenderer`. The
  // background keeps the unfinished page out of sight.
  const { colors } = useTheme();
  return (
    <View style={[styles.cover, styles.loading, { backgroundColor: colors.background }]}>
      <ActivityIndicator size="small" color={colors.primary} />
      <Text size={13} color="mutedForeground">
        {label}
      </Text>
    </View>
  );
}

export function PageFailure({ onRetry }: { onRetry: () => void }) {
  const { unexpectedError, tryAgain } = useCopy(getCanvasSurfaceCopy);
  return <PageStopped text={unexpectedError} label={tryAgain} onPress={onRetry} />;
}

/** Replaces a page that has frozen the app before, until the user runs it again. */
export function PageBlocked({ onRun }: { onRun: () => void }) {
  const { gotStuck, runAgain } = useCopy(getCanvasSurfaceCopy);
  return <PageStopped text={gotStuck} label={runAgain} onPress={onRun} />;
}

/**
 * Shared by failed and blocked pages, which differ only in their texts and callback. The `alert`
 * role lets screen readers announce the message.
 */
function PageStopped({ text, label, onPress }: { text: string; label: string; onPress: () => void }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.cover, { backgroundColor: colors.background }]}>
      <CircleAlert size={32} color={colors.destructive} />
      <Text role="alert" align="center">
        {text}
      </Text>
      <Button
        size="small"
        textSize={14}
        icon={RefreshCw}
        label={label}
        onPress={onPress}
        style={styles.retry}
      />
    </View>
  );
}

/**
 * `cover` is positioned absolutely, so the parent sets its size. `loading` comes later in the
 * style array, so its gap of 8 replaces the 12.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  loading: { gap: 8 },
  retry: { marginTop: 4, paddingHorizontal: 16, borderRadius: 8 },
});
