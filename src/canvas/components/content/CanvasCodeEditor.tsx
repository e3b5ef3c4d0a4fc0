/*
 * Lets the user edit a document's source as plain text, with a line count and the language below.
 * The parent owns the text: each change goes out through `onCodeChange` and comes back as `code`.
 * The only state kept here is whether the user has typed, which decides if the size limit still
 * applies.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { withPlainMarks } from '@/services/device/input/plainMarks';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Text } from '@/ui/controls/Text';
import { SourceField } from './SourceField';

/**
 * Counted in UTF-16 units, as `length` does, and inclusive: a document of exactly this length
 * still opens.
 */
const LONGEST_EDITABLE = 200_000;

type Props = {
  code: string;
  language?: string;
  /** Prose, such as markdown, gets lines that are no longer than in the rendered document. */
  isProse: boolean;
  autoFocusOnDesktop?: boolean;
  onCodeChange: (code: string) => void;
};

export function CanvasCodeEditor({ code, language, isProse, autoFocusOnDesktop, onCodeChange }: Props) {
  const { colors } = useTheme();
  const { writeCode, lineCount } = useCopy(getIosSecondarySurfacesCopy).canvas;
  const { renderError, rendererNames } = useCopy(getCanvasSurfaceCopy);
  // A document that grows beyond the limit while the user is typing stays editable.
  const [wasEdited, setWasEdited] = useState(false);

  // With 200,001 characters and no edit yet, the notice ends in "(195 KB)", as 200,001 / 1024 is
  // about 195.3. `wasEdited` is never reset, so only a new mount applies the limit again.
  if (code.length > LONGEST_EDITABLE && !wasEdited)
    return (
      <View style={styles.tooLarge}>
        <Text size={14} lineHeight={20} color="mutedForeground" align="center">
          {`${renderError(rendererNames.code)} (${Math.round(code.length / 1024)} KB)`}
        </Text>
      </View>
    );

  return (
    <View style={[styles.editor, { backgroundColor: colors.card }]}>
      <SourceField
        autoFocusOnDesktop={autoFocusOnDesktop}
        accessibilityLabel={rendererNames.code}
        value={code}
        onChangeText={(next) => {
          // Without this flag, typing one character into a document of 200,000 would replace the
          // field with the notice.
          setWasEdited(true);
          // Prose is passed on exactly as typed. Code goes through `withPlainMarks`, which needs
          // both the previous and the new text.
          onCodeChange(isProse ? next : withPlainMarks(code, next));
        }}
        placeholder={writeCode}
        autoCapitalize="none"
        autoComplete="off"
        textContentType="none"
        spellCheck={false}
        size={14}
        lineHeight={20}
        style={[styles.field, isProse && centredColumn]}
      />
      <View style={[styles.footer, { borderColor: colors.border }]}>
        <Text size={11} color="mutedForeground">
          {[lineCount(code.split('\n').length), language].filter(Boolean).join(' · ')}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  tooLarge: { flex: 1, justifyContent: 'center', paddingHorizontal: 24 },
  editor: { flex: 1 },
  field: { padding: 12 },
  footer: { borderTopWidth: 0.5, paddingHorizontal: 12, paddingVertical: 6 },
});
