/*
 * Renders a muted bubble with the question and answer pairs that a shared store holds under one
 * message id. The pairs come from the store instead of the props, so a parent only has to pass the
 * id.
 */
import { StyleSheet, View } from 'react-native';
import { givenAnswers } from '@/chat/activity/stores/givenAnswers';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

/** The user's answers to questions that the assistant has asked after this message. */
export function GivenAnswers({ messageId }: { messageId: string }) {
  const { colors } = useTheme();
  const given = useStore(givenAnswers, (answers) => answers[messageId]);
  // An id without an entry renders nothing, so a caller can place this under a message without
  // checking for answers first.
  if (!given) return null;
  return (
    <View style={[styles.bubble, { backgroundColor: colors.muted }]}>
      {given.map(({ question, answer }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: They only get more.
        <View key={index}>
          {question && (
            <Text selectable size={13} lineHeight={19} color="mutedForeground">
              {question}
            </Text>
          )}
          <Text selectable size={16} lineHeight={24}>
            {answer}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: { maxWidth: '100%', gap: 8, borderRadius: 20, paddingHorizontal: 16, paddingVertical: 10 },
});
