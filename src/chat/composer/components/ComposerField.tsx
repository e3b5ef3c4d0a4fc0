import { type RefObject, useEffect, useLayoutEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import type { AttachmentTray } from '@/attachments/data/attachmentTray';
import { useComposerHint } from '@/chat/composer/data/useComposerHint';
import { type ChatDraftStore, useChatDraft, useSentText } from '@/chat/composer/stores/chatDraft';
import { createTextPipeline, type TextHandlers } from '@/chat/composer/stores/textPipeline';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { focusOnDesktop } from '@/services/device/input/focusOnDesktop';
import { focusOnTyping } from '@/services/device/input/focusOnTyping';
import { watchDroppedFiles, watchPastedImages } from '@/services/device/input/pastedImages';
import { stopAll } from '@/services/watchStores';
import { useTheme } from '@/theme/ThemeProvider';
import { TextInput, type TextInputHandle } from '@/ui/controls/TextInput';

const PADDING_TOP = 8;
/** In a button row, the field takes at most this part of the window's height. */
const MAX_HEIGHT_SHARE = 0.4;

type Props = {
  ref: RefObject<TextInputHandle | null>;
  store: ChatDraftStore;
  tray: AttachmentTray;
  handlers: TextHandlers;
  hintLines: string[];
  rotatesHints: boolean;
  editable: boolean;
  /** Whether to attach an image from the clipboard when the user seems to have pasted. */
  takesImages: boolean;
  onFocusChange: (isFocused: boolean) => void;
  sendOnEnter: () => unknown;
  /** In a low window, the field shares a row with its buttons. */
  isInButtonRow: boolean;
};

/** Re-renders with each keystroke, so it is separate from the rest of the composer. */
export function ComposerField(props: Props) {
  const {
    ref: field,
    store,
    tray,
    handlers,
    hintLines,
    rotatesHints,
    editable,
    takesImages,
    onFocusChange,
    sendOnEnter,
    isInButtonRow,
  } = props;
  const { systemFontScale } = useTheme();
  const { height } = useWindowDimensions();
  const { t } = useLocalization();
  const text = useChatDraft(store);
  const sentText = useSentText(store);
  // The first hint is short.
  const hint = useComposerHint(isInButtonRow ? hintLines.slice(0, 1) : hintLines, rotatesHints);
  const lineHeight = 24 * systemFontScale;
  const [pipeline] = useState(() => createTextPipeline(store, tray));

  useEffect(() => {
    if (!field.current || !editable) return;
    return stopAll([
      watchPastedImages(field.current, pipeline.pasteImages),
      watchDroppedFiles(field.current, pipeline.dropFiles),
    ]);
  }, [field, pipeline, editable]);

  useEffect(() => focusOnTyping(() => field.current), [field]);

  // A layout effect, as a recipe that opens the screen requests the focus in an effect.
  useLayoutEffect(() => store.onFocusRequest(() => focusOnDesktop(field.current)), [store, field]);

  return (
    <TextInput
      ref={field}
      multiline
      growsWithText
      hidesFocusRing
      value={text}
      editable={editable}
      accessibilityLabel={t('chat.inputPlaceholder')}
      // A text that is being sent stays visible until the user types.
      placeholder={sentText || hint}
      allowFontScaling={false}
      size={16 * systemFontScale}
      lineHeight={lineHeight}
      onChangeText={(typed) => pipeline.change(typed, handlers, takesImages)}
      onKeyPress={pipeline.noteKeyPress}
      sendOnEnter={sendOnEnter}
      onFocus={() => onFocusChange(true)}
      onBlur={() => onFocusChange(false)}
      style={[
        styles.field,
        isInButtonRow && [styles.inButtonRow, { maxHeight: height * MAX_HEIGHT_SHARE }],
        isInButtonRow && !text && !sentText && [styles.oneLine, { maxHeight: PADDING_TOP + lineHeight }],
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    flexShrink: 1,
    minHeight: 40,
    maxHeight: 200,
    marginTop: 6,
    paddingHorizontal: 18,
    paddingTop: PADDING_TOP,
    paddingBottom: 4,
    textAlignVertical: 'top',
  },
  inButtonRow: { flexGrow: 1, flexBasis: 130, marginBottom: 6, paddingEnd: 0 },
  // Hides the second line of a long hint.
  oneLine: { minHeight: 0, marginBottom: 14, paddingBottom: 0 },
});
