/*
 * Wraps its children in a modal window that fills the screen, pads them by the safe-area insets,
 * and adds a close button if the caller lets the user leave. The close button, the window's own
 * close request and the intercepted back button all lead to the same `onClose`, so they agree on
 * whether leaving is possible.
 */
import { usePathname } from 'expo-router';
import X from 'lucide-react-native/icons/x';
import { type PropsWithChildren, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { interceptBackButton } from '@/services/device/navigation/historyGuard';
import { useKeepAwake } from '@/services/device/screen/keepAwake';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import { AppWindow } from '@/ui/overlay/AppWindow';

type FullScreenProps = PropsWithChildren<{
  /**
   * Names the window for screen readers. An empty label, as from a recording without a title, is
   * left out.
   */
  label: string;
  /** Without `onClose` the user can't leave, and the back button does nothing. */
  onClose?: () => void;
}>;

/** Covers the whole app, and keeps the screen on. */
export function FullScreenWindow({ label, onClose, children }: FullScreenProps) {
  const { common } = useCopy(getIosSurfaceLabelsCopy);
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const pathname = usePathname();
  // An effect event calls the `onClose` of the latest render. So a new callback takes effect
  // without a new interception.
  const goBack = useEffectEvent(() => onClose?.());
  // Runs again only when the path changes. React uses the returned value as the cleanup, so the
  // old interception ends before the next one starts, and on unmount.
  useEffect(() => interceptBackButton(() => goBack(), pathname), [pathname]);
  useKeepAwake(true, 'meeting-recording');
  // Otherwise, a browser would select the title field's text, which the next key would replace.
  const focusProps = useKeepFocusInside();

  return (
    <AppWindow
      visible
      aria-label={label || undefined}
      animationType="slide"
      presentationStyle="fullScreen"
      statusBarTranslucent
      onRequestClose={onClose ?? (() => {})}
    >
      <View
        {...focusProps}
        style={[
          styles.screen,
          { paddingTop: top, paddingBottom: bottom, backgroundColor: colors.background },
        ]}
      >
        {onClose ? (
          <IconButton
            icon={X}
            label={common.close}
            color="mutedForeground"
            onPress={onClose}
            style={styles.close}
          />
        ) : null}
        {children}
      </View>
    </AppWindow>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  close: { alignSelf: 'flex-end', margin: 8 },
});
