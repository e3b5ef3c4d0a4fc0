import Plug from 'lucide-react-native/icons/plug';
import { Pressable, StyleSheet } from 'react-native';
import type { AuthRequest } from '@/chat/messages/data/chatMessage';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { openLink } from '@/services/links/links';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';

/** Leads to the page on which the user connects an app that a turn asked for. */
export function ConnectAppButton({ request }: { request: AuthRequest }) {
  const { colors } = useTheme();
  const { locale } = useLocalization();
  const type = useSurfaceTypography(typography);
  return (
    <Pressable
      role="button"
      onPress={() => openLink(request.authUrl)}
      style={({ pressed }) => [styles.button, { borderColor: colors.border }, pressed && styles.pressed]}
    >
      <Plug size={18} color={colors.primary} />
      <DynamicText style={[type.app, { color: colors.foreground }]}>{request.appName}</DynamicText>
      <DynamicText style={[type.connect, { color: colors.primary }]}>
        {getIosChatChromeCopy(locale).connect}
      </DynamicText>
    </Pressable>
  );
}

const typography = { app: { fontSize: 15 }, connect: { fontSize: 15, fontWeight: '600' } } as const;

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 14,
  },
  pressed: { opacity: 0.6 },
});
