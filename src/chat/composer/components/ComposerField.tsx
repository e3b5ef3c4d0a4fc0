import { type RefObject, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { AttachmentTray } from '@/chat/composer/attachments/data/attachmentTray';
import { useComposerHint } from '@/chat/composer/data/useComposerHint';
import { type ChatDraftStore, useChatDraft } from '@/chat/composer/stores/chatDraft';
import { createTextPipeline, type TextHandlers } from '@/chat/composer/stores/textPipeline';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { watchPastedImages } from '@/services/device/input/pastedImages';
import { useTheme } from '@/theme/ThemeProvider';
import { TextInput, type TextInputHandle } from '@/ui/controls/TextInput';

export const MAX_DRAFT_LENGTH = 4000;

type Props = {
  ref: RefObject<TextInputHandle | null>;
  store: ChatDraftStore;
  tray: AttachmentTray;
  handlers: TextHandlers;
  hintLines: string[];
  rotatesHints: boolean;
  editable: boolean;
  /** Whether an image on the clipboard is taken along with what looks like a paste. */
  takesImages: boolean;
  onFocusChange: (isFocused: boolean) => void;
  style?: StyleProp<TextStyle>;
};

/** The one part of the composer that a key has to draw again. */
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
    style,
  } = props;
  const { systemFontScale } = useTheme();
  const { t } = useLocalization();
  const text = useChatDraft(store);
  const hint = useComposerHint(hintLines, rotatesHints);
  const [pipeline] = useState(() => createTextPipeline(store, tray));

  useEffect(() => {
    if (field.current && editable) return watchPastedImages(field.current, pipeline.pasteImages);
  }, [field, pipeline, editable]);

  return (
    <TextInput
      ref={field}
      multiline
      grows
      ringless
      value={text}
      maxLength={MAX_DRAFT_LENGTH}
      editable={editable}
      accessibilityLabel={t('chat.inputPlaceholder')}
      placeholder={hint}
      allowFontScaling={false}
      size={16 * systemFontScale}
      lineHeight={24 * systemFontScale}
      onChangeText={(typed) => pipeline.change(typed, handlers, takesImages)}
      onKeyPress={pipeline.pressKey}
      onFocus={() => onFocusChange(true)}
      onBlur={() => onFocusChange(false)}
      style={[styles.field, style]}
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
    paddingTop: 8,
    paddingBottom: 4,
    textAlignVertical: 'top',
  },
});
