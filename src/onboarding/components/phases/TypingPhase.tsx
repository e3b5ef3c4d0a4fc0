/*
 * Runs the typed version of the conversation: a scrolling list of message bubbles above a text
 * field. The draft and the messages live in the conversation store, so the field writes each
 * change there and sending passes no text along. While a reply is due the list shows moving dots
 * and the composer blocks sending; if the reply fails, an error with a retry button replaces the
 * dots and sending is possible again. Both components work this out from the same two values,
 * `due` and `hasReplyFailed`.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Keyboard from 'lucide-react-native/icons/keyboard';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { groupSpoken } from '@/onboarding/data/spokenMessages';
import { withOpener } from '@/onboarding/data/transcript';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { Announcement } from '@/ui/controls/Announcement';
import { Icon } from '@/ui/controls/Icon';
import { TextInput, type TextInputHandle } from '@/ui/controls/TextInput';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { Row } from '@/ui/Row';
import { ErrorLine, SuggestedConnections } from '../OnboardingConnectionCard';
import { useOnboarding } from '../OnboardingContext';
import { OnboardingMessageBubble } from '../OnboardingMessageBubble';
import { OnboardingSessionHeader } from '../OnboardingSessionHeader';
import { FadingIn } from '../pieces';
import { ScaleButton, ScaleIconButton } from '../ScalePressable';
import { TopBar } from '../TopBar';
import { TypingDots } from '../TypingDots';
import { layout } from './layout';

export function TypingPhase() {
  const { state, conversation, requestReply } = useOnboarding();
  // `hasReplyFailed` decides between the dots and the error line, so the two never show together.
  // The retry button calls `requestReply` and sends no new message.
  const { hasReplyFailed, texts } = useStore(state);
  const current = useStore(conversation);
  // The bubbles, the scrolling rule and the announcement all use this grouped list, so
  // `messages.length` below counts bubbles and not the entries in the store.
  const messages = groupSpoken(withOpener(current));
  // Empty until the list is mounted, hence the `?.` below. `showEnd` runs when the content grows
  // and also when the list itself changes size, for example when the keyboard takes up part of the
  // screen.
  const list = useRef<ScrollView>(null);
  // A single message doesn't scroll, so that the user reads it from the start.
  const showEnd = () => messages.length > 1 && list.current?.scrollToEnd();

  return (
    <View style={layout.fill}>
      <KeyboardAwareView bottomInsetApplied>
        <TopBar />
        <OnboardingSessionHeader
          title={texts.typing}
          detail={texts.typingBody}
          icon={<Icon source={Keyboard} size={20} color="primary" />}
        />
        <ScrollView
          ref={list}
          tabIndex={0}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={layout.conversation}
          onContentSizeChange={showEnd}
          onLayout={showEnd}
        >
          {messages.map(({ id, role, content }) => (
            <OnboardingMessageBubble key={id} content={content} isUser={role === 'user'} />
          ))}
          {/* Announces only the assistant's messages, as users know their own. */}
          <Announcement
            changesOnly
            text={messages.findLast(({ role }) => role === 'assistant')?.content ?? ''}
          />
          {current.due.is === 'reply' && !hasReplyFailed && (
            <FadingIn ms={180} style={styles.replying}>
              <Row gap={8}>
                <Icon source={Sparkles} size={16} color="primary" />
                <TypingDots />
              </Row>
            </FadingIn>
          )}
          {hasReplyFailed && (
            <View>
              <ErrorLine text={texts.errorMessage} />
              <ScaleButton variant="plain" size="small" label={texts.retry} onPress={() => requestReply()} />
            </View>
          )}
          <SuggestedConnections delay={80} />
        </ScrollView>
        <Composer />
      </KeyboardAwareView>
    </View>
  );
}

/**
 * Keeps no text of its own: the field shows `draft` from the store and hands each edit to `write`.
 */
function Composer() {
  const { state, conversation, write, sendTypedMessage } = useOnboarding();
  const { hasReplyFailed, texts } = useStore(state);
  const { draft, due } = useStore(conversation);
  const { colors } = useTheme();
  const { isRtl } = useReadingDirection();
  const field = useRef<TextInputHandle>(null);
  // A failed reply doesn't count as sending. Otherwise a reply that is still due after a failure
  // would lock the field's send button.
  const isSending = due.is === 'reply' && !hasReplyFailed;
  // A draft of spaces or line breaks trims to an empty string and can't be sent. The button and
  // the Enter key both obey this flag; Enter has to check it itself, as disabling the button
  // doesn't affect the field.
  const canSend = !isSending && draft.trim() !== '';
  // Keeps the focus when sending disables the button.
  const focusProps = useKeepFocusInside(isSending);

  function send() {
    // Called before the field is cleared, because the message is taken from the stored draft and
    // not passed in. The promise isn't awaited, so the field empties without waiting for the
    // reply.
    void sendTypedMessage();
    // Without this, a keyboard that is still composing a word would put the text back.
    field.current?.clear();
  }

  return (
    <View {...focusProps} style={layout.bottomBar}>
      <Row
        gap={6}
        align="flex-end"
        style={[styles.composer, { backgroundColor: colors.card, borderColor: colors.border }]}
      >
        <TextInput
          ref={field}
          autoFocusOnDesktop
          multiline
          growsWithText
          hidesFocusRing
          size={16}
          lineHeight={22}
          value={draft}
          onChangeText={write}
          sendOnEnter={() => canSend && send()}
          placeholder={texts.inputPlaceholder}
          style={[styles.field, isRtl && styles.rightToLeft]}
        />
        <ScaleIconButton
          usesTypedText
          icon={ArrowUp}
          label={texts.send}
          fill="primary"
          color="primaryForeground"
          disabled={!canSend}
          disabledOpacity={0.42}
          onPress={send}
        />
      </Row>
    </View>
  );
}

/**
 * The field's heights follow from its line height of 22 and its padding of 11 above and below. One
 * line needs 22 + 22 = 44, the minimum; the maximum of 116 leaves 94 for text, a little over four
 * lines. Change these numbers together with `lineHeight` in the composer.
 */
const styles = StyleSheet.create({
  rightToLeft: { writingDirection: 'rtl' },
  replying: { alignSelf: 'flex-start', padding: 8 },
  composer: { padding: 6, borderRadius: 28, borderWidth: 1 },
  field: { flex: 1, minHeight: 44, maxHeight: 116, paddingHorizontal: 12, paddingVertical: 11 },
});
