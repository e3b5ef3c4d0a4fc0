/*
 * Shows an app's name with an invitation to connect it, and opens the request's address when
 * pressed. It keeps no state and doesn't follow the outcome, so its look is the same before and
 * after the user has connected the app.
 */
import Plug from 'lucide-react-native/icons/plug';
import { StyleSheet } from 'react-native';
import type { AuthRequest } from '@/chat/messages/data/chatMessage';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { openLink } from '@/services/links/links';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

/** Leads to the page on which the user connects an app that a turn asked for. */
export function ConnectAppButton({ request }: { request: AuthRequest }) {
  const { colors } = useTheme();
  const copy = useCopy(getIosChatChromeCopy);
  return (
    <Pressable
      onPress={() => openLink(request.authUrl)}
      style={[styles.button, { borderColor: colors.border }]}
    >
      <Plug size={18} color={colors.primary} />
      <Text>{request.appName}</Text>
      <Text weight="semiBold" color="primary">
        {copy.connect}
      </Text>
    </Pressable>
  );
}

/**
 * `minHeight` gives a comfortable target for a finger and still lets the button grow with larger
 * text. `alignSelf` keeps it as wide as its content.
 */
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
});
