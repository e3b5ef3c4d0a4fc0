import { memo, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { MAX_UNSPLIT_LENGTH, normalizeLanguage } from '@/markdown/data/codeLanguage';
import { type CodeTheme, getCodeTheme } from '@/markdown/data/codeThemes';
import type { highlight } from '@/markdown/data/highlighter';
import { noSwipeBack } from '@/services/device/input/sideSwipe';
import { lazyModule, useLazyModule } from '@/services/lazyModule';
import type { ThemeName } from '@/theme/colors';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { Span } from '../text/Span';
import { TextColumn } from '../text/TextColumn';
import { useStreamingCode } from './useStreamingCode';

const highlighterEngine = lazyModule(() => import('@/markdown/data/highlighter'));

type Look = { themeName: ThemeName; colorMode: 'light' | 'dark' };

type CodeProps = Look & {
  code: string;
  /** The text after the opening marks of the fence, such as "js title=a.js". */
  language?: string;
  cardColor: string;
  foregroundColor: string;
  isWrapped?: boolean;
  /** Whether users of a phone can select and copy a part of the code. */
  isSelectable?: boolean;
  isStreaming?: boolean;
  /** Renders only the last pieces of long code. */
  isShownFromEnd?: boolean;
  /** The remaining lines of collapsed code, which can only be copied and searched. */
  hiddenCode?: string;
  /** Called when the page's search has found something in `hiddenCode`. */
  onFound?: () => void;
};

const SHOWN_PIECES = 8;

/** Longer code gets no colours: each coloured word is an element. */
const MAX_COLOURED_LENGTH = 50_000;

export const SyntaxHighlightedCodeInner = memo(function SyntaxHighlightedCodeInner(props: CodeProps) {
  const { code, language, themeName, colorMode, cardColor, foregroundColor, isSelectable } = props;
  const { isWrapped = false, isStreaming = false, isShownFromEnd = false, hiddenCode, onFound } = props;
  const name = normalizeLanguage(language) ?? 'text';
  const highlighter = useLazyModule(highlighterEngine, { isNeeded: name !== 'text' });
  const isHighlighted =
    name !== 'text' && code.length <= MAX_COLOURED_LENGTH && !!highlighter?.isKnownLanguage(name);
  const { highlighted: codeToHighlight, tail } = useStreamingCode(code, isStreaming && isHighlighted);
  const isInPieces = isStreaming || (isHighlighted && code.length > MAX_UNSPLIT_LENGTH);
  const pieces = isInPieces ? splitIntoPieces(codeToHighlight) : [codeToHighlight];
  const hiddenPieces = isShownFromEnd ? Math.max(0, pieces.length - SHOWN_PIECES) : 0;

  const text = (
    <TextColumn isCode hiddenCode={hiddenCode} onFound={onFound}>
      {pieces.slice(hiddenPieces).map((piece, index, shown) => (
        <HighlightedText
          // biome-ignore lint/suspicious/noArrayIndexKey: a piece has nothing but its place.
          key={hiddenPieces + index}
          code={piece}
          tail={index === shown.length - 1 ? tail : ''}
          language={isHighlighted ? name : 'text'}
          themeName={themeName}
          colorMode={colorMode}
          foregroundColor={foregroundColor}
          isSelectable={isSelectable}
        />
      ))}
    </TextColumn>
  );
  const surface = { backgroundColor: cardColor };
  if (isWrapped) return <View style={[surface, styles.sides]}>{text}</View>;
  return (
    <ScrollView horizontal tabIndex={0} style={[surface, noSwipeBack]} contentContainerStyle={styles.sides}>
      {text}
    </ScrollView>
  );
});

/**
 * Splits code into pieces of 12 to 42 lines. While it arrives, only the last piece is highlighted and laid out again.
 * If possible, the next piece begins with a line that isn't indented, which is rarely within a comment or string. The
 * line breaks between the pieces are left out. Blank lines begin a piece, because browsers don't draw one at the end of
 * a text.
 */
const splitIntoPieces = (code: string) =>
  (code.match(/(?:.*\n){11}(?:(?:.*\n){0,30}?.+\n(?=\n*\S)|(?:.*\n){30,}?.+\n)|[\s\S]+/g) ?? ['']).map(
    (piece, index, all) => (index < all.length - 1 ? piece.slice(0, -1) : piece),
  );

/** `tail` is the end of code that is still arriving, without colours. */
type TextProps = Look & {
  code: string;
  tail: string;
  language: string;
  foregroundColor: string;
  isSelectable?: boolean;
};

const HighlightedText = memo(function HighlightedText({ code, tail, language, ...look }: TextProps) {
  const highlighter = useLazyModule(highlighterEngine, { isNeeded: language !== 'text' });
  const root = language === 'text' ? null : highlighter?.highlight(language, code);
  return (
    <View>
      <UnthemedText selectable={look.isSelectable} style={[styles.code, { color: look.foregroundColor }]}>
        {root ? (
          <HighlightedNodes
            nodes={root.children}
            theme={getCodeTheme(look.themeName, look.colorMode)}
            tail={tail}
          />
        ) : (
          code + tail
        )}
      </UnthemedText>
    </View>
  );
});

type CodeNode = NonNullable<ReturnType<typeof highlight>>['children'][number];

const HighlightedNodes = ({ nodes, theme, tail }: { nodes: CodeNode[]; theme: CodeTheme; tail: string }) => (
  <>
    {renderNodes(nodes, theme)}
    {tail}
  </>
);

const renderNodes = (nodes: CodeNode[], theme: CodeTheme): ReactNode =>
  nodes.map((node, index) => {
    if (node.type === 'text') return node.value;
    if (node.type !== 'element') return null;
    const names = [node.properties.className].flat().map(String);
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: a part of the code has nothing but its place.
      <Span key={index} style={Object.assign({}, ...names.map((name) => theme[name]))}>
        {renderNodes(node.children, theme)}
      </Span>
    );
  });

const styles = StyleSheet.create({
  sides: { paddingHorizontal: 12 },
  // Code is always left to right, even if it begins with a comment in Arabic.
  code: {
    flexShrink: 1,
    fontFamily: monoFontFamily,
    fontSize: 14,
    lineHeight: 20,
    writingDirection: 'ltr',
    textAlign: 'left',
  },
});
