/*
 * Draws the background as a sibling outside the keyboard stage and the safe area, so neither of
 * them insets it, while the button and the conversation stand inside both. The conversation gets
 * no props here, so this screen holds no chat state; it reads colours, texts and the router, and
 * its one action is a push to `/start`.
 */
import { useRouter } from 'expo-router';
import Settings from 'lucide-react-native/icons/settings';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { GradientBackground } from '@/theme/GradientBackground';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { KeyboardStage } from '@/ui/KeyboardStage';
import { PlainConversation } from '../components/PlainConversation';

/** Home until the chat screen is built: one conversation, and the way to the settings. */
export function PlainChatScreen() {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const router = useRouter();
  return (
    <View style={styles.screen}>
      <GradientBackground />
      <KeyboardStage>
        <SafeAreaView style={styles.screen}>
          <Pressable
            accessibilityLabel={t('settings.title')}
            onPress={() => router.push('/start')}
            style={styles.settings}
          >
            <Settings size={20} color={colors.mutedForeground} />
          </Pressable>
          <PlainConversation />
        </SafeAreaView>
      </KeyboardStage>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  settings: { alignSelf: 'flex-end', padding: 12 },
});
