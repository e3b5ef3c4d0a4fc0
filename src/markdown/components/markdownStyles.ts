/*
 * Builds the text and box styles for markdown nodes from the theme's colours, a font family and a
 * font scale. The type table gets the user's font settings first, and the sheet then spreads its
 * entries and adds colours and spacing. Callers go through `markdownStyles`, which keeps one
 * result per combination. That result is shared, so it must not be changed.
 */
import { StyleSheet } from 'react-native';
import { LIST_ITEM_GAP } from '@/markdown/data/blockGap';
import { buildThreadType } from '@/markdown/data/threadType';
import { type ThemeColors, withAlpha } from '@/theme/colors';
import { fontOf } from '@/theme/fontOf';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { type FontFamilySet, readingFonts } from '@/theme/typefaces';
import { surfaceTypography } from './surfaceTypography';
import type { SpanStyle } from './text/Span.types';

export type MarkdownStyles = ReturnType<typeof createStyles>;

/** The styles are named after their markdown nodes. */
function createStyles(colors: ThemeColors, face: FontFamilySet, scale: number) {
  // Typeset before the sheet is made, so that values read from it, such as the line height that
  // gives `task_icon` its height, already follow the user's settings.
  const type = surfaceTypography(buildThreadType(face, monoFontFamily, readingFonts), {
    colors,
    fontFamily: face,
    fontScale: scale,
  });
  const { foreground, primary, mutedForeground } = colors;
  // Slightly transparent, so that bold text in the full foreground colour stands out from it.
  const body = { ...type.body, color: withAlpha(foreground, 0.86) };

  // The entries ending in `_rtl` hold only what differs, so they have to come after their base
  // entry. `blockquote_rtl`, for example, sets the left border to 0 and draws it at the right.
  const sheet = StyleSheet.create({
    body,
    heading1: { ...type.h1, color: foreground },
    heading2: { ...type.h2, color: foreground },
    heading3: { ...type.h3, color: foreground },
    heading4: { ...type.h4, color: mutedForeground, textTransform: 'uppercase', letterSpacing: 1 },
    link: { color: colors.info },
    citation: {
      fontFamily: face.semiBold,
      fontSize: 12,
      fontVariant: ['tabular-nums'],
      color: primary,
      backgroundColor: withAlpha(primary, 0x15 / 0xff),
      borderRadius: 4,
      paddingHorizontal: 5,
      paddingVertical: 1,
    },
    footnote_mark: { fontFamily: face.semiBold, color: primary },
    blockquote: {
      backgroundColor: withAlpha(colors.muted, 0.6),
      borderLeftWidth: 3,
      borderLeftColor: primary,
      borderTopRightRadius: 8,
      borderBottomRightRadius: 8,
      paddingHorizontal: 14,
      paddingVertical: 10,
      gap: 12,
    },
    blockquote_rtl: {
      borderLeftWidth: 0,
      borderRightWidth: 3,
      borderRightColor: primary,
      borderTopRightRadius: 0,
      borderBottomRightRadius: 0,
      borderTopLeftRadius: 8,
      borderBottomLeftRadius: 8,
    },
    list: { gap: LIST_ITEM_GAP },
    list_item: { flexDirection: 'row' },
    list_item_rtl: { flexDirection: 'row-reverse' },
    list_item_content: { flex: 1, gap: LIST_ITEM_GAP },
    bullet_list_icon: { ...type.bodyStrong, color: primary, minWidth: 22, paddingLeft: 4 },
    ordered_list_icon: {
      ...type.bodyStrong,
      color: primary,
      fontVariant: ['tabular-nums'],
      minWidth: 22,
      paddingRight: 8,
    },
    task_icon: { width: 22, height: type.listItem.lineHeight, justifyContent: 'center' },
    task_icon_rtl: { alignItems: 'flex-end' },
    footnote_icon: { ...type.body, color: primary, minWidth: 22, paddingRight: 6 },
    hr: { height: StyleSheet.hairlineWidth, backgroundColor: colors.border },
  });

  const struck: SpanStyle = { textDecorationLine: 'line-through', color: mutedForeground };
  const underlined: SpanStyle = { textDecorationLine: 'underline' };
  // For headings and cells, which keep their font and only slant it. Body text switches to the
  // family of `bodyItalic` instead.
  const slanted: SpanStyle = { fontStyle: 'italic' };
  // By the kind of text around the marks.
  const marks: Record<
    'body' | 'heading' | 'cell',
    Record<'strong' | 'em' | 's' | 'u', SpanStyle | undefined>
  > = {
    body: {
      strong: { ...fontOf(readingFonts.semiBold), color: foreground },
      em: { fontFamily: type.bodyItalic.fontFamily },
      s: struck,
      u: underlined,
    },
    // Headings are bold already.
    heading: { strong: undefined, em: slanted, s: struck, u: underlined },
    cell: { strong: fontOf(face.semiBold), em: slanted, s: struck, u: underlined },
  };
  // The marks stay outside the sheet because they are nested by kind of text, while a sheet holds
  // one style per name.
  return { ...sheet, marks };
}

/**
 * Keyed by the identity of the colours object: an equal copy gets styles of its own, and the
 * styles of a theme no longer in use can be freed with it.
 */
const cache = new WeakMap<ThemeColors, Map<string, MarkdownStyles>>();

/** Cached, because many texts on a screen need the same styles. */
export function markdownStyles(colors: ThemeColors, face: FontFamilySet, scale: number): MarkdownStyles {
  const ofColors = cache.get(colors) ?? new Map<string, MarkdownStyles>();
  cache.set(colors, ofColors);
  // A family is told apart by its regular font alone, so two families with the same regular font
  // must not differ in their other fonts.
  const key = `${face.regular} ${scale}`;
  const styles = ofColors.get(key) ?? createStyles(colors, face, scale);
  ofColors.set(key, styles);
  return styles;
}
