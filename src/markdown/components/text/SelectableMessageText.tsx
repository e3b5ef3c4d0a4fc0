/*
 * Turns a reply's Markdown into text runs nested in one `SelectableField`.
 * `parseSelectableMarkdown` returns a flat list of blocks; `Block` draws each of them, and `Gap`
 * adds the space before the next. Because all of it is one text, indentation and spacing consist
 * of characters instead of margins. The type scale and the colours are passed down together as
 * `look`.
 */
import { Fragment } from 'react';
import type { TextStyle } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import {
  parseSelectableMarkdown,
  type SelectableBlock,
  type SelectableSpan,
} from '@/markdown/data/selectableMarkdown';
import { buildThreadType, type ThreadType } from '@/markdown/data/threadType';
import { type ThemeColors, withAlpha } from '@/theme/colors';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { useTheme } from '@/theme/ThemeProvider';
import { readingFonts } from '@/theme/typefaces';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { surfaceTypography } from '../surfaceTypography';
import { SelectableField } from './SelectableField';

type TypeScale = Record<keyof ThreadType, TextStyle>;
type Look = { type: TypeScale; colors: ThemeColors };

/** Shows a reply as a single text, so any part of it can be selected. */
export function SelectableMessageText({ markdown }: { markdown: string }) {
  const { colors, fontFamily, fontScale } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);
  const type = surfaceTypography(buildThreadType(fontFamily, monoFontFamily, readingFonts), {
    colors,
    fontFamily,
    fontScale,
  });
  const blocks = parseSelectableMarkdown(markdown);

  return (
    <SelectableField
      label={copy.text('menu.selectText')}
      style={{ ...type.body, color: withAlpha(colors.foreground, 0.86) }}
    >
      {blocks.map((block, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a block has nothing but its place.
        <Fragment key={index}>
          <Block block={block} look={{ type, colors }} />
          <Gap next={blocks[index + 1]} block={block} />
        </Fragment>
      ))}
    </SelectableField>
  );
}

function Block({ block, look }: { block: SelectableBlock; look: Look }) {
  const { type, colors } = look;
  switch (block.kind) {
    case 'code':
      return <UnthemedText style={{ ...type.code, color: colors.foreground }}>{block.text}</UnthemedText>;
    case 'heading':
      return (
        <UnthemedText style={{ ...headingType(type, block.level), color: colors.foreground }}>
          <Spans spans={block.spans} look={look} />
        </UnthemedText>
      );
    case 'quote':
      return (
        <UnthemedText style={{ color: colors.mutedForeground }}>
          <Spans spans={block.spans} look={look} />
        </UnthemedText>
      );
    case 'bullet':
    case 'ordered':
      // Three spaces for each level: an item at depth 0 is indented by three, one at depth 1 by
      // six.
      return (
        <>
          {'   '.repeat(block.depth + 1)}
          <UnthemedText style={{ color: colors.primary }}>
            {block.kind === 'ordered' ? `${block.marker}.` : '·'}
            {'  '}
          </UnthemedText>
          <Spans spans={block.spans} look={look} />
        </>
      );
    default:
      return <Spans spans={block.spans} look={look} />;
  }
}

/**
 * Level 1 is at index 0. Level 4 and deeper levels find nothing in the array and use `h4`.
 */
const headingType = ({ h1, h2, h3, h4 }: TypeScale, level: number) => [h1, h2, h3][level - 1] ?? h4;

const Spans = ({ spans, look }: { spans: SelectableSpan[]; look: Look }) =>
  spans.map((span, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a span has nothing but its place.
    <UnthemedText key={index} style={spanStyle(span, look)}>
      {span.text}
    </UnthemedText>
  ));

/**
 * The first match decides: bold code looks like code, and text that is both bold and italic gets
 * only the bold font. Bold and italic set no size, so they keep that of the text around them.
 */
function spanStyle({ code, bold, italic }: SelectableSpan, { type, colors }: Look): TextStyle | undefined {
  if (code) return { ...type.code, color: colors.foreground };
  if (bold) return { fontFamily: type.bodyStrong.fontFamily, color: colors.foreground };
  return italic ? { fontFamily: type.bodyItalic.fontFamily } : undefined;
}

/**
 * Space above headings of levels 1 to 3, the same as `above` in `blockGap.ts`.
 */
const headingGaps = [24, 20, 16];
const isItem = ({ kind }: SelectableBlock) => kind === 'bullet' || kind === 'ordered';

/** An empty line, as high as the space between the two blocks. */
function Gap({ block, next }: { block: SelectableBlock; next: SelectableBlock | undefined }) {
  // Nothing follows the last block, so the text doesn't end with empty lines.
  if (!next) return null;
  // A coming heading is checked first: an item before a level 2 heading gets 20, not 7. Two items
  // in a row get 7, an item and a paragraph 12.
  const gap =
    next.kind === 'heading' ? (headingGaps[next.level - 1] ?? 12) : isItem(block) && isItem(next) ? 7 : 12;
  // The first line break ends the block's last line. The second makes an empty line, whose line
  // height is the gap.
  return (
    <>
      <UnthemedText>{'\n'}</UnthemedText>
      <UnthemedText style={{ fontSize: gap, lineHeight: gap }}>{'\n'}</UnthemedText>
    </>
  );
}
