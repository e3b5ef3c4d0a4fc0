/*
 * Shows a spinner and a status text over everything while the `isSigningOut` store holds true. The
 * outer component only subscribes to the store, so the hooks of `Cover` run just while it is
 * shown. The cover goes through a modal portal instead of being drawn at its place in the tree.
 */
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { isSigningOut } from '@/services/session/pendingSignOut';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { Portal } from '@/ui/overlay/Portal';
import { shellTexts } from './shellTexts.copy';

/** Covers the app during a sign-out. */
export const SigningOut = () => (useStore(isSigningOut) ? <Cover /> : null);

function Cover() {
  const ui = useIosUiCopy(shellTexts);
  const { colors } = useTheme();
  return (
    <Portal modal>
      <View style={[styles.cover, { backgroundColor: colors.background }]}>
        <ActivityIndicator size="large" color={colors.primary} />
        <Text role="status" color="mutedForeground">
          {ui('Signing out…')}
        </Text>
      </View>
    </Portal>
  );
}

/**
 * The fill needs the background that `Cover` adds from the theme, or the screens would show
 * through.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 16 },
});
