/*
 * Builds the look that a plan's text gets when it is rendered as markdown: styles, the gap between
 * blocks and the components that draw code. It starts from the shared markdown styles for the
 * current theme and replaces the entries that should differ in a plan. One flag picks between the
 * larger text of a final result and the smaller text of a step's output. Code looks the same in
 * both, so its components are constants outside the function.
 */
import { ScrollView, StyleSheet } from 'react-native';
import type { MarkdownLook } from '@/markdown/components/MarkdownContext';
import { markdownStyles } from '@/markdown/components/markdownStyles';
import { InlineCodeText } from '@/markdown/components/text/InlineCodeText';
import type { MarkdownNode } from '@/markdown/data/markdownNodes';
import { noSwipeBack } from '@/services/device/input/sideSwipe';
import { withAlpha } from '@/theme/colors';
import { fontOf } from '@/theme/fontOf';
import { monoFontFamily } from '@/theme/monoFontFamily';
import type { ThemeState } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { PLAN_ACCENT, useTint } from '../planLook';
import { Panel } from '../planParts';

/** Styles a plan's final result, or a step's output, whose text is smaller. */
export function stepMarkdownLook(
  { colors, fontFamily, fontScale }: ThemeState,
  isFinalResult: boolean,
): MarkdownLook {
  const base = markdownStyles(colors, fontFamily, fontScale);
  const color = colors.foreground;
  // Scales size and line height together, so their proportion holds for any font scale: `sized(13,
  // 20)` at a scale of 1.5 gives 19.5 and 30.
  const sized = (size: number, lineHeight: number) => ({
    fontSize: size * fontScale,
    lineHeight: lineHeight * fontScale,
  });
  // The line height is 7 more than the size before scaling, so `heading(16)` has a line height of
  // 23 at a scale of 1.
  const heading = (size: number) => ({ ...fontOf(fontFamily.bold), color, ...sized(size, size + 7) });
  // Later entries win over `base.body`. Only a step's output sets the regular font; a final result
  // keeps the font of the base style.
  const body = {
    ...base.body,
    color,
    ...(isFinalResult ? sized(14.5, 23) : { ...sized(13, 20), fontFamily: fontFamily.regular }),
  };

  // Entries here replace those of `base` as a whole. One that must keep other properties of its
  // base style, such as a list icon's, has to spread that style first.
  const stepStyles = StyleSheet.create({
    body,
    heading1: heading(16),
    heading2: heading(15),
    heading3: heading(14),
    heading4: { ...base.heading4, ...heading(13) },
    link: { color: PLAN_ACCENT, textDecorationLine: 'underline' },
    blockquote: {
      ...base.blockquote,
      backgroundColor: 'transparent',
      borderLeftColor: withAlpha(color, 0.2),
      paddingVertical: 2,
    },
    bullet_list_icon: { ...base.bullet_list_icon, ...body },
    ordered_list_icon: { ...base.ordered_list_icon, ...body },
    hr: { ...base.hr, backgroundColor: withAlpha(colors.border, 0.5) },
  });
  return {
    styles: {
      ...base,
      ...stepStyles,
      // Bold and italic text in a step looks as in a table's cell.
      marks: isFinalResult ? base.marks : { ...base.marks, body: base.marks.cell },
    } as MarkdownLook['styles'],
    // The gap depends on the flag alone, not on which blocks meet.
    gapBetween: () => (isFinalResult ? 10 : 6),
    components: codeComponents,
  };
}

const codeComponents = { fence: CodeBlock, code_block: CodeBlock, code_inline: InlineCode };

type NodeProps = { node: MarkdownNode };

/**
 * Long lines scroll sideways instead of wrapping. Trimming the end removes a final line break,
 * which would add an empty line to the panel.
 */
function CodeBlock({ node }: NodeProps) {
  return (
    <Panel fill={0.06}>
      <ScrollView horizontal tabIndex={0} showsHorizontalScrollIndicator={false} style={noSwipeBack}>
        <Text selectable size={12} lineHeight={18} style={styles.code}>
          {node.content.trimEnd()}
        </Text>
      </ScrollView>
    </Panel>
  );
}

function InlineCode({ node }: NodeProps) {
  const tint = useTint();
  return (
    <UnthemedText style={[styles.code, { fontSize: 12, backgroundColor: tint('foreground', 0.08) }]}>
      <InlineCodeText>{node.content}</InlineCodeText>
    </UnthemedText>
  );
}

const styles = StyleSheet.create({ code: { fontFamily: monoFontFamily } });
