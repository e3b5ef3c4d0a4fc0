/*
 * Renders a fenced code block as a card: a header with actions, the code, and a foot that depends
 * on the state. Each render counts the lines, and that count with `isStreaming` and `isExpanded`
 * decides whether the code is cut to a fixed height. Code that is still arriving is cut at the
 * top, so that its newest lines show, with a fade and a progress line. Complete code is cut at the
 * bottom and gets a disclosure to expand it. A hit of the page's search in the hidden lines
 * expands it too.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { markdownTexts } from '@/markdown/markdownTexts.copy';
import type { ThemeColors, ThemeName } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { ThreadDisclosure } from '../ThreadDisclosure';
import { CodeHeader, type OpenInCanvas } from './CodeHeader';
import { SyntaxHighlightedCodeInner } from './SyntaxHighlightedCode';
import { TopFade } from './TopFade';

/** Longer code is collapsed once it is complete. */
const MAX_LINES = 20;
/**
 * Room for 14 lines of 20, the line height that `SyntaxHighlightedCode` sets. If that height or
 * `COLLAPSED_LINES` changes, this has to change with it.
 */
const COLLAPSED_HEIGHT = 280;
const COLLAPSED_LINES = 14;

type CodeBlockProps = {
  /** Without blank lines at the start and end. */
  content: string;
  /** The text after the opening marks of the fence, such as "js title=a.js". */
  language?: string;
  themeColors: ThemeColors;
  themeName: ThemeName;
  colorMode: 'light' | 'dark';
  isStreaming?: boolean;
  openInCanvas?: OpenInCanvas;
};

export const CodeBlock = memo(function CodeBlock(props: CodeBlockProps) {
  const { content, language, themeColors: colors, themeName, colorMode } = props;
  const { isStreaming = false, openInCanvas } = props;
  const [isWrapped, setWrapped] = useState(false);
  // Kept when streaming ends. While code arrives nothing is passed as hidden, so the search has no
  // hidden lines to find.
  const [isExpanded, setExpanded] = useState(false);
  const lines = countLines(content);
  // A block of 16 lines is collapsed while it arrives, because 16 >= 14, but shows in full once
  // complete, because 16 isn't more than 20.
  const isLong = lines > MAX_LINES;
  // While code arrives, it collapses as soon as it fills the collapsed block. Otherwise, everything above would jump
  // later.
  const isCollapsed = !isExpanded && (isStreaming ? lines >= COLLAPSED_LINES : isLong);
  // Then the code is pinned to the bottom of the clipped box, and the older lines run out at its
  // top.
  const showsEnd = isCollapsed && isStreaming;
  // Of 25 complete lines, 20 are rendered and the other 5 go to `hiddenCode`. Arriving code is
  // passed whole, because its end has to show. Where nothing is cut, `shown` equals `content` and
  // the hidden rest is empty.
  const shown = isCollapsed && !isStreaming ? firstLines(content) : content;

  return (
    <View style={[styles.block, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <CodeHeader
        content={content}
        language={language}
        colors={colors}
        isWrapped={isWrapped}
        onToggleWrap={() => setWrapped(!isWrapped)}
        // The canvas wouldn't receive the rest of code that is still arriving.
        openInCanvas={
          openInCanvas && !isStreaming ? () => openInCanvas({ code: content, language }) : undefined
        }
      />
      <View style={isCollapsed && styles.collapsed}>
        <View style={[styles.code, isCollapsed && styles.part, showsEnd && styles.newestPart]}>
          <SyntaxHighlightedCodeInner
            code={shown}
            // Without the line break before it.
            hiddenCode={content.slice(shown.length + 1)}
            onFound={() => setExpanded(true)}
            language={language}
            themeName={themeName}
            colorMode={colorMode}
            cardColor={colors.card}
            foregroundColor={colors.foreground}
            isWrapped={isWrapped}
            isStreaming={isStreaming}
            isShownFromEnd={showsEnd}
          />
        </View>
        {showsEnd && <TopFade color={colors.card} />}
      </View>
      {isStreaming && <Progress lines={lines} colors={colors} />}
      {isLong && !isStreaming && (
        <Disclosure lines={lines} expanded={isExpanded} onToggle={() => setExpanded(!isExpanded)} />
      )}
    </View>
  );
});

/** Returns a few more lines than fit into the collapsed block. */
const firstLines = (code: string) => code.split('\n', MAX_LINES).join('\n');

/**
 * Counts line breaks plus one, so "a\nb" has 2 lines and an empty block has 1. It searches in
 * place instead of splitting, as it runs at each render while code arrives.
 */
function countLines(text: string) {
  let lines = 1;
  for (let at = text.indexOf('\n'); at >= 0; at = text.indexOf('\n', at + 1)) lines++;
  return lines;
}

function useLineCountText(lines: number) {
  const copy = useCopy(getChatSecondaryCopy);
  return copy.text(lines === 1 ? 'code.line' : 'code.lines', { count: copy.formatNumber(lines) });
}

function Progress({ lines, colors }: { lines: number; colors: ThemeColors }) {
  const { fontFamily } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);
  const lineCount = useLineCountText(lines);
  const look = {
    borderTopColor: colors.border,
    color: colors.disabledForeground,
    fontFamily: fontFamily.regular,
  };
  return (
    <UnthemedText style={[styles.progress, look]}>
      {lineCount} · {copy.text('code.generating')}
    </UnthemedText>
  );
}

/**
 * The collapsed label names the 14 lines that fit into the box, not the 20 that are rendered.
 * Expanded, it gives just the total.
 */
function Disclosure({
  lines,
  expanded,
  onToggle,
}: {
  lines: number;
  expanded: boolean;
  onToggle: () => void;
}) {
  const text = useIosUiCopy(markdownTexts);
  const lineCount = useLineCountText(lines);
  return (
    <ThreadDisclosure
      look="attached"
      label={
        expanded ? lineCount : text('Showing {{p0}} of {{p1}} lines', { p0: COLLAPSED_LINES, p1: lines })
      }
      actionLabel={text(expanded ? 'Collapse' : 'Expand')}
      expanded={expanded}
      onToggle={onToggle}
    />
  );
}

const styles = StyleSheet.create({
  block: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 10, overflow: 'hidden' },
  // Not a scroll view: a swipe over the code has to scroll the chat.
  collapsed: { height: COLLAPSED_HEIGHT, overflow: 'hidden' },
  code: { paddingVertical: 12 },
  part: { position: 'absolute', left: 0, right: 0 },
  newestPart: { bottom: 0 },
  progress: {
    borderTopWidth: StyleSheet.hairlineWidth,
    fontSize: 11.5,
    lineHeight: 16,
    paddingHorizontal: 14,
    paddingVertical: 10,
  },
});
