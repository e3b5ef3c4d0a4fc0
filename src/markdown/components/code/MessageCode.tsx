import { useTheme } from '@/theme/ThemeProvider';
import { useMarkdown } from '../MarkdownContext';
import { CodeBlock } from './CodeBlock';

type Props = { content: string; language?: string; isStreaming?: boolean };

/** Code of a reply, in the reply's surroundings. */
export function MessageCode(props: Props) {
  const { colors, themeName, colorMode } = useTheme();
  const { messageId, openInCanvas } = useMarkdown();
  return (
    <CodeBlock
      {...props}
      themeColors={colors}
      themeName={themeName}
      colorMode={colorMode}
      messageId={messageId}
      openInCanvas={openInCanvas}
    />
  );
}
