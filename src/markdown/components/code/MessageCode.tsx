import { useTheme } from '@/theme/ThemeProvider';
import { useMarkdown } from '../MarkdownContext';
import { CodeBlock } from './CodeBlock';

type Props = { content: string; language?: string; isStreaming?: boolean };

/** A code block with the colours of the theme, and with the canvas of the reply around it. */
export function MessageCode(props: Props) {
  const { colors, themeName, colorMode } = useTheme();
  const { openInCanvas } = useMarkdown();
  return (
    <CodeBlock
      {...props}
      themeColors={colors}
      themeName={themeName}
      colorMode={colorMode}
      openInCanvas={openInCanvas}
    />
  );
}
