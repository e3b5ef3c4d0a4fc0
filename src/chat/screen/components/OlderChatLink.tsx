/*
 * Turns the parameters of an older route into a chat target and redirects to it whenever the
 * screen has focus. Without a valid target it stays on screen with a message and a button that
 * calls `showChat` without a target.
 */
import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { legacyChatEntry } from '../data/chatRouteEntry';
import { showChat } from '../data/showChat';

/** Older links contain the chat's id in their path. This redirects them. */
export function OlderChatLink() {
  const { colors } = useTheme();
  const { text } = useCopy(getChatScreenCopy);
  const target = legacyChatEntry(useLocalSearchParams());
  // A ref and not state, because remembering the target must not cause another render.
  const followed = useRef('');

  useFocusEffect(() => {
    // This may run after each render, but must redirect only once.
    if (!target || followed.current === JSON.stringify(target)) return;
    // Set before redirecting, so a repeated run with the same target stops at the check above.
    // Targets are compared as JSON because equal ones may be different objects; a target with
    // other contents is still followed.
    followed.current = JSON.stringify(target);
    showChat(target);
  });

  // Draws nothing during the redirect, so the error text doesn't flash up for a valid link.
  if (target) return null;
  return (
    <SafeAreaView edges={['bottom']} style={[styles.screen, { backgroundColor: colors.background }]}>
      <Text size={17} color="mutedForeground" align="center">
        {text('chat.invalidLink')}
      </Text>
      <Button
        variant="plain"
        label={text('action.goHome')}
        color="primary"
        textSize={17}
        weight="medium"
        onPress={() => showChat()}
      />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
});
