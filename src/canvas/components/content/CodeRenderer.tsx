import { useDeferredValue } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { SyntaxHighlightedCodeInner } from '@/markdown/components/code/SyntaxHighlightedCode';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingPlace } from './readingPlace';

/** Code that is only read can't be measured by its lines. */
const FROM_THE_TOP = { findLine: () => 0, showLine: () => {} };

export function CodeRenderer({ code, language }: { code: string; language?: string }) {
  const { colors, themeName, colorMode } = useTheme();
  // Beside an editor, typing goes first.
  const shown = useDeferredValue(code);
  useReadingPlace(FROM_THE_TOP);
  return (
    <ScrollView tabIndex={0} style={{ backgroundColor: colors.card }} contentContainerStyle={styles.content}>
      <SyntaxHighlightedCodeInner
        code={shown}
        language={language}
        themeName={themeName}
        colorMode={colorMode}
        cardColor={colors.card}
        foregroundColor={colors.foreground}
        isWrapped
      />
    </ScrollView>
  );
}

// The highlighted code brings the space at its sides.
const styles = StyleSheet.create({ content: { paddingVertical: 12 } });
