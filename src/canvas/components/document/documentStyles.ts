/*
 * Defines how a document looks, starting from the styles of chat replies. One part picks the space
 * between two neighbouring blocks by their types, the other builds the style sheet for a theme.
 * Text sizes follow the theme's font scale, while the spaces between blocks are fixed.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { type MarkdownStyles, markdownStyles } from '@/markdown/components/markdownStyles';
import { type BlockGap, LIST_ITEM_GAP } from '@/markdown/data/blockGap';
import { isList } from '@/markdown/data/markdownNodes';
import type { ThemeColors } from '@/theme/colors';
import { fontOf } from '@/theme/fontOf';
import type { FontFamilySet } from '@/theme/typefaces';

type Theme = { colors: ThemeColors; fontFamily: FontFamilySet; fontScale: number };

/**
 * A type without an entry needs 12 below and 0 above. So two such blocks are 12 apart, a
 * `heading1` after one is max(12, 24) = 24 away from it, and a block right after that heading is
 * max(8, 0) = 8 away.
 */
const HEADING_SPACES: Partial<Record<string, { above: number; below: number }>> = {
  heading1: { above: 24, below: 8 },
  heading2: { above: 20, below: 6 },
  heading3: { above: 16, below: 4 },
  heading4: { above: 12, below: 4 },
};

/**
 * Returns the larger of the spaces that two blocks need. Items of a list are blocks, too: two lists of the same type in
 * a row.
 */
export const documentGap: BlockGap = (upper, lower) =>
  isList(upper) && upper === lower
    ? LIST_ITEM_GAP
    : Math.max(HEADING_SPACES[upper]?.below ?? 12, HEADING_SPACES[lower]?.above ?? 0);

/** Adapts the styles of chat replies to documents. Set `usesSystemFont` for scripts that the app's fonts lack. */
export function documentStyles(
  { colors, fontFamily, fontScale }: Theme,
  usesSystemFont: boolean,
): MarkdownStyles {
  const base = markdownStyles(colors, fontFamily, fontScale);
  // With the system font, no family is set and the weight has to do the work: `semiBold` and
  // `bold` both become bold, and `regular` keeps the default weight.
  const font = (name: 'regular' | 'semiBold' | 'bold') =>
    usesSystemFont
      ? { fontWeight: name === 'regular' ? undefined : ('bold' as const) }
      : fontOf(fontFamily[name]);
  // Scales the size and the line height together to keep their ratio: at a scale of 1.5, body text
  // of 16 on 24 becomes 24 on 36.
  const textStyle = (name: Parameters<typeof font>[0], size: number, lineHeight: number): TextStyle => ({
    ...font(name),
    color: colors.foreground,
    fontSize: size * fontScale,
    lineHeight: lineHeight * fontScale,
  });
  const body = textStyle('regular', 16, 24);
  // Body text and table cells share these marks, so bold words look the same in both.
  const inlineStyles = { ...base.marks.cell, strong: font('semiBold') };

  // Where a base style is spread, it comes first so that the values after it win. A task's icon is
  // as high as a line of body text, so it grows with the font scale and stays level with the first
  // line.
  const documentSheet = StyleSheet.create({
    body,
    heading1: textStyle('bold', 28, 36),
    heading2: textStyle('bold', 22, 30),
    heading3: textStyle('semiBold', 18, 26),
    heading4: textStyle('semiBold', 16, 24),
    link: { color: colors.primary },
    blockquote: {
      ...base.blockquote,
      backgroundColor: colors.muted,
      borderRadius: 4,
      paddingHorizontal: 12,
      paddingVertical: 4,
    },
    blockquote_rtl: { ...base.blockquote_rtl, borderRadius: 4 },
    bullet_list_icon: { ...body, color: colors.primary, minWidth: 22, paddingLeft: 4 },
    ordered_list_icon: { ...body, color: colors.primary, minWidth: 22, paddingRight: 8 },
    task_icon: { ...base.task_icon, width: 24, height: body.lineHeight },
  });
  // The order matters: entries of the document replace base styles of the same name, and `marks`
  // has to follow `base`, whose own marks would otherwise replace it.
  return {
    ...base,
    ...documentSheet,
    marks: { ...base.marks, body: inlineStyles, cell: inlineStyles },
  } as MarkdownStyles;
}
