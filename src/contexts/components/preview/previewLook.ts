/*
 * Derives the Markdown look of document previews from the styles the Markdown renderer already
 * has, replacing the type, the link colour and the background of quotes.
 */
import type { MarkdownLook } from '@/markdown/components/MarkdownContext';
import { markdownStyles } from '@/markdown/components/markdownStyles';
import { blockGap } from '@/markdown/data/blockGap';
import type { ThemeState } from '@/theme/ThemeProvider';

/** Documents use the interface's font, and not that of replies. */
export function previewLook({ colors, fontFamily, fontScale }: ThemeState): MarkdownLook {
  const base = markdownStyles(colors, fontFamily, fontScale);
  // Both sizes grow by the same factor, so the line height stays 1.6 times the font size: a scale
  // of 2 gives 30 and 48.
  const type = { fontFamily: fontFamily.regular, fontSize: 15 * fontScale, lineHeight: 24 * fontScale };
  // `base` is spread first, so that the entries after it win.
  return {
    styles: {
      ...base,
      body: { ...base.body, ...type, color: colors.foreground },
      bullet_list_icon: { ...base.bullet_list_icon, ...type },
      ordered_list_icon: { ...base.ordered_list_icon, ...type },
      link: { color: colors.primary },
      blockquote: { ...base.blockquote, backgroundColor: colors.inputSurface },
      marks: { ...base.marks, body: base.marks.cell },
    },
    gapBetween: blockGap,
    components: {},
  };
}
