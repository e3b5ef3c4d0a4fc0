/*
 * Shows a full-screen message with a single button that downloads and installs the new version. A
 * press starts `update`, which passes the state setter to the installer as its progress callback,
 * so each report renders the button again with a new percentage.
 */
import CircleArrowUp from 'lucide-react-native/icons/circle-arrow-up';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCopy } from '@/i18n/useCopy';
import { getMediaSystemCopy } from '@/media/mediaSystem.copy';
import { installApkUpdate } from '@/services/device/files/packageInstaller';
import { TopWindow } from '@/services/device/screen/TopWindow';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { IconTile } from '@/ui/IconTile';

/** Covers the whole app until the user has installed a newer version. It can't be closed. */
export function UpdateRequiredModal({ storeUrl }: { storeUrl: string }) {
  const { colors } = useTheme();
  const copy = useCopy(getMediaSystemCopy).update;
  const insets = useSafeAreaInsets();
  // Null means that no download is running. Otherwise it is a fraction: 0.426 is shown as 43%.
  const [progress, setProgress] = useState<number | null>(null);
  const downloading = progress !== null;

  async function update() {
    // Set before the first report arrives, so that the button is disabled at once and a second
    // press can't start another download.
    setProgress(0);
    // If anything fails, the button is enabled again, so that the user can retry.
    await installApkUpdate(storeUrl, setProgress).catch(() => {});
    // Also reached after a successful call, so the button can be pressed again if the user is
    // still here afterwards.
    setProgress(null);
  }

  // The accessibility label leaves out the percentage, so the button's name stays the same during
  // the download.
  return (
    <TopWindow label={copy.required}>
      <View
        style={[
          styles.screen,
          {
            backgroundColor: colors.background,
            paddingTop: insets.top + 24,
            paddingBottom: insets.bottom + 24,
          },
        ]}
      >
        <View style={styles.message}>
          <IconTile round icon={CircleArrowUp} color="primary" size={88} iconSize={40} />
          <Text role="heading" size={30} weight="serif" align="center">
            {copy.required}
          </Text>
          <Text color="mutedForeground" style={styles.text}>
            {copy.description}
          </Text>
        </View>
        <Button
          size="large"
          label={downloading ? `${copy.updateApp} · ${Math.round(progress * 100)}%` : copy.updateApp}
          accessibilityLabel={copy.updateApp}
          disabled={downloading}
          disabledOpacity={0.7}
          onPress={update}
          style={styles.button}
        />
      </View>
    </TopWindow>
  );
}

/**
 * `message` takes all the height that is left, which keeps the button at the bottom of the screen.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 24 },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', maxWidth: 340 },
  button: { width: '100%', maxWidth: 480, alignSelf: 'center', borderRadius: 16 },
});
