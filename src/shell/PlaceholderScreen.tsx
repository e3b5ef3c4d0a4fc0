/*
 * Fills a route with a titled header and a centred message, in the theme's colours. The header's
 * back button works even without history, and `leadsToChat` adds a link to the tabs. That link
 * replaces this screen, so going back from the chat doesn't return here.
 */
import { type Href, Link, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { shellTexts } from './shellTexts.copy';

type PlaceholderScreenProps = {
  title: string;
  /**
   * Used only if there is no earlier screen to go back to.
   */
  home?: Href;
  /** For a screen on the way to the chat. */
  leadsToChat?: boolean;
};

/** Stands on each route whose screen isn't built yet. Delete it with its last use. */
export function PlaceholderScreen({ title, home = '/', leadsToChat = false }: PlaceholderScreenProps) {
  const { colors, fontFamily } = useTheme();
  const text = useIosUiCopy(shellTexts);
  const copy = useCopy(getIosSurfaceLabelsCopy);
  const router = useRouter();
  // A screen opened directly, for example by a link, has no history. Replacing it with `home` then
  // gives the button somewhere to lead, and doesn't leave the placeholder behind.
  const goBack = () => (router.canGoBack() ? router.back() : router.replace(home));
  return (
    <SafeAreaView style={[styles.screen, { backgroundColor: colors.background }]}>
      <ScreenHeader title={title} onBack={goBack} />
      <View style={styles.message}>
        <Text color="mutedForeground" align="center">
          {text('This screen isn’t built yet.')}
        </Text>
        {leadsToChat && (
          <Link
            replace
            href="/(tabs)"
            style={[styles.link, { color: colors.primary, fontFamily: fontFamily.semiBold }]}
          >
            {copy.live.goToChat}
          </Link>
        )}
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  link: { padding: 16, fontSize: 16 },
});
