import { type Href, useRouter } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useIosUiCopy } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { ScreenHeader } from '@/ui/ScreenHeader';

/** Stands on each route whose screen isn't built yet. Delete it with its last use. */
export function PlaceholderScreen({ title, home = '/' }: { title: string; home?: Href }) {
  const { colors, fontFamily } = useTheme();
  const text = useIosUiCopy();
  const router = useRouter();
  const goBack = () => (router.canGoBack() ? router.back() : router.replace(home));
  return (
    <SafeAreaView style={[styles.screen, { backgroundColor: colors.background }]}>
      <ScreenHeader title={title} onBack={goBack} />
      <View style={styles.message}>
        <Text style={[styles.text, { color: colors.mutedForeground, fontFamily: fontFamily.regular }]}>
          {text('This screen isn’t built yet.')}
        </Text>
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  text: { fontSize: 15, textAlign: 'center' },
});
