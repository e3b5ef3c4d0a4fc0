import { useDeferredValue } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { SyntaxHighlightedCodeInner } from '@/markdown/components/code/SyntaxHighlightedCode';
import { useTheme } from '@/theme/ThemeProvider';
import { useCodePosition } from './useCodePosition';

export function CodeRenderer({ code, language }: { code: string; language?: string }) {
  const { colors, themeName, colorMode } = useTheme();
  // Keeps the highlighting from slowing down the typing in an editor next to it.
  const shown = useDeferredValue(code);
  return (
    <ScrollView
      {...useCodePosition(shown)}
      tabIndex={0}
      // On Android, a selectable text takes the focus when it is tapped, and would be scrolled to its beginning or end.
      scrollsChildToFocus={false}
      style={{ backgroundColor: colors.card }}
      contentContainerStyle={styles.content}
    >
      <SyntaxHighlightedCodeInner
        code={shown}
        language={language}
        themeName={themeName}
        colorMode={colorMode}
        cardColor={colors.card}
        foregroundColor={colors.foreground}
        isWrapped
        isSelectable
      />
    </ScrollView>
  );
}

// The highlighted code has its own horizontal padding.
const styles = StyleSheet.create({ content: { paddingVertical: 12 } });
