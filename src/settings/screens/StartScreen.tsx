/*
 * Shows the user's name and email above the choices for language and appearance, with rows that
 * open the list of devices and sign the user out. The data comes from the session, profile and
 * theme hooks, and the screen keeps no state of its own. The choices are components that take no
 * props, so nothing passes through this screen when they change.
 */
import LogOut from 'lucide-react-native/icons/log-out';
import MonitorSmartphone from 'lucide-react-native/icons/monitor-smartphone';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { openDevices } from '@/services/deviceSessions/deviceSessions';
import { useAuth } from '@/services/session/AuthProvider';
import { useProfile } from '@/services/user/profile';
import { settingsTexts } from '@/settings/settingsTexts.copy';
import { GradientBackground } from '@/theme/GradientBackground';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { MenuRow } from '@/ui/sheet/MenuRow';
import { AppearanceChoices } from '../components/AppearanceChoices';
import { LanguageChoice } from '../components/LanguageChoice';

/** Until the settings have a screen of their own: who is signed in, and how the app looks and speaks. */
export function StartScreen() {
  const { user, signOut } = useAuth();
  // The profile may still be undefined on the first renders. The heading then shows the app's
  // name, as it also does for an empty display name.
  const { data: profile } = useProfile();
  const { colors } = useTheme();
  const text = useIosUiCopy(settingsTexts);
  const { t } = useLocalization();
  // The top inset becomes a spacer above the header. The bottom inset is added to the padding of
  // the scrolled content: an inset of 34 gives 66, so the last row can be scrolled clear of the
  // screen's edge.
  const insets = useSafeAreaInsets();

  return (
    <View style={styles.screen}>
      <GradientBackground />
      <View style={{ height: insets.top }} />
      <ScreenHeader title={t('settings.title')} />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 32 }]}>
        <View style={styles.heading}>
          <Text role="heading" size={36} weight="serif">
            {profile?.display_name || 'Marrowtide'}
          </Text>
          <Text size={14} color="mutedForeground">
            {user?.email}
          </Text>
        </View>
        <LanguageChoice />
        <AppearanceChoices />
        <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
          <MenuRow
            icon={<MonitorSmartphone size={20} color={colors.mutedForeground} />}
            label={text('Signed-in devices')}
            onPress={openDevices}
          />
          <MenuRow
            icon={<LogOut size={20} color={colors.destructive} />}
            label={text('Sign out')}
            destructive
            onPress={() => signOut().catch(() => {})}
          />
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * `content` fills a narrow screen and is centred on a wide one. At a width of 800 the column is
 * 560, of which the side padding leaves 520 for the cards.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    paddingHorizontal: 20,
    paddingTop: 24,
    gap: 28,
  },
  heading: { gap: 4 },
  card: { borderRadius: 20, borderWidth: StyleSheet.hairlineWidth, padding: 6 },
});
