/*
 * Edits a draft that lives in a store owned by the caller and hands the finished text to `onSend`.
 * Since the field reads and writes that store, code outside can fill it in, and the text doesn't
 * depend on this component staying mounted. The button and a browser's return key both end in the
 * same `send` function.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { type Store, useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { TextInput } from '@/ui/controls/TextInput';

type PlainComposerProps = { draft: Store<string>; isDisabled: boolean; onSend: (text: string) => void };

/** A field and a button. The real composer will take its place. */
export function PlainComposer({ draft, isDisabled, onSend }: PlainComposerProps) {
  const { colors, colorMode } = useTheme();
  const { t } = useLocalization();
  const text = useStore(draft);
  const canSend = !isDisabled && text.trim() !== '';

  function send() {
    // The button is disabled in this case, but the return key gets here regardless, so the check
    // can't be left to the button.
    if (!canSend) return;
    // `text` still holds this render's value after the draft is reset, so the next line sends what
    // was typed, without the whitespace around it.
    draft.set('');
    onSend(text.trim());
  }

  return (
    <View style={styles.dock}>
      <View style={[styles.composer, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}>
        <TextInput
          multiline
          numberOfLines={1}
          value={text}
          onChangeText={draft.set}
          onKeyPress={(event) => {
            // Only a browser tells of the shift key, and only there the return key has no label of its own.
            const { nativeEvent } = event;
            // Shift with Enter keeps its usual effect of starting a new line. On a native keyboard
            // `shiftKey` is missing from the event, so its return key does so too.
            if (nativeEvent.key !== 'Enter' || !('shiftKey' in nativeEvent) || nativeEvent.shiftKey) return;
            // Stops the browser from adding a line break to the field. This also happens when
            // `send` then refuses, for instance during a running reply.
            event.preventDefault();
            send();
          }}
          placeholder={t('chat.inputPlaceholder')}
          aria-label={t('chat.inputPlaceholder')}
          placeholderTextColor={colors.placeholderForeground}
          selectionColor={colors.primary}
          keyboardAppearance={colorMode}
          size={16}
          lineHeight={22}
          style={styles.input}
        />
        <Pressable
          accessibilityLabel={t('chat.sendMessage')}
          disabled={!canSend}
          onPress={send}
          disabledOpacity={1}
          style={[styles.send, { backgroundColor: canSend ? colors.primary : colors.muted }]}
        >
          <ArrowUp size={20} color={canSend ? colors.primaryForeground : colors.mutedForeground} />
        </Pressable>
      </View>
    </View>
  );
}

/**
 * One line of 22 with a padding of 9 above and below makes 40, which is the field's minimum height
 * and also the button's height, so the two line up. As the field grows, up to 160, `flex-end`
 * keeps the button at the bottom.
 */
const styles = StyleSheet.create({
  dock: { width: '100%', maxWidth: 760, alignSelf: 'center', paddingHorizontal: 12, paddingVertical: 8 },
  composer: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    padding: 6,
    borderWidth: 1,
    borderRadius: 26,
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 40,
    maxHeight: 160,
    paddingHorizontal: 14,
    paddingVertical: 9,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  send: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
});
