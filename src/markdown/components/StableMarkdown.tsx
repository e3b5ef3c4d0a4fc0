import { memo, useEffect, useRef, useState } from 'react';
import { type BlockGap, blockGap } from '@/markdown/data/blockGap';
import { joinLists, readMarkdown } from '@/markdown/data/markdownDocument';
import { isList, type MarkdownNode, type MarkdownNodeType } from '@/markdown/data/markdownNodes';
import type { MathExpression } from '@/markdown/data/math/math';
import { installCopyHandler } from '@/services/device/input/copiedText';
import { haptics } from '@/services/device/system/haptics';
import { openLink } from '@/services/links/links';
import { useTheme } from '@/theme/ThemeProvider';
import type { CitedSource } from '../data/citationMarks';
import type { OpenInCanvas } from './code/CodeHeader';
import { MarkdownBlock } from './MarkdownBlock';
import { MarkdownContext, type MarkdownLook } from './MarkdownContext';
import { markdownStyles } from './markdownStyles';
import { TextColumn } from './text/TextColumn';

type Props = {
  /** The text, with placeholders for its math. */
  children: string;
  isStreaming?: boolean;
  /** The math, by the ids in the placeholders. */
  expressions?: ReadonlyMap<string, MathExpression>;
  /** The sources for numbers such as "[2]". */
  sources?: CitedSource[];
  openInCanvas?: OpenInCanvas;
  look?: MarkdownLook;
  /** Replaces the app's usual way to open links. */
  onLink?: (href: string) => unknown;
  /** Called for a press on a source's number. By default, the source's link opens. */
  onSource?: (source: CitedSource) => unknown;
};

installCopyHandler();

const noSources: CitedSource[] = [];

/**
 * Draws the markdown of a reply or document. While the text grows, usually only its last block is parsed and rendered
 * again. For a reply, use the message's id as the `key`.
 */
export function StableMarkdown({ children: text, isStreaming = false, ...given }: Props) {
  const { expressions, sources = noSources, openInCanvas, look, onLink = openLink } = given;
  const [parsed, setParsed] = useState(() => readMarkdown(text, expressions, isStreaming));
  if (parsed.text !== text || parsed.isStreaming !== isStreaming) {
    setParsed(readMarkdown(text, expressions, isStreaming, parsed));
  }

  const { colors, fontFamily, fontScale, systemFontScale } = useTheme();
  const styles = look?.styles ?? markdownStyles(colors, fontFamily, fontScale);
  const openSource = useSourceLinks(sources, given.onSource);
  const hasSources = sources.length > 0;
  const surroundings = {
    colors,
    styles,
    hasSources,
    openSource,
    openLink: onLink,
    openInCanvas,
    components: look?.components,
    blockRef: look?.blockRef,
    isSelectable: look?.isSelectable,
  };

  return (
    <MarkdownContext value={surroundings}>
      {/* Existing text ignores a new font size of the device, so the key forces a new element. */}
      <TextColumn key={systemFontScale}>
        {parsed.sections.map((blocks, index) => (
          <Section
            // biome-ignore lint/suspicious/noArrayIndexKey: a block's place never changes.
            key={index}
            blocks={blocks}
            typeAbove={parsed.sections[index - 1]?.at(-1)?.type}
            gapBetween={look?.gapBetween ?? blockGap}
          />
        ))}
      </TextColumn>
    </MarkdownContext>
  );
}

type SectionProps = { blocks: MarkdownNode[]; typeAbove: MarkdownNodeType | undefined; gapBetween: BlockGap };

/** A few blocks in a row. While the text grows, usually only the last section changes. */
const Section = memo(function Section({ blocks, typeAbove, gapBetween }: SectionProps) {
  const groups = joinLists(blocks);
  return (
    <TextColumn>
      {groups.map((group, groupIndex) => {
        const drawn = group.map((block, index) => {
          const above = (group[index - 1] ?? groups[groupIndex - 1]?.at(-1))?.type ?? typeAbove;
          return (
            <MarkdownBlock key={block.key} node={block} gap={above ? gapBetween(above, block.type) : 0} />
          );
        });
        const [first] = group;
        return isList(first.type) ? (
          <TextColumn key={first.key} role="list">
            {drawn}
          </TextColumn>
        ) : (
          drawn
        );
      })}
    </TextColumn>
  );
});

const openLinkOf = ({ url }: CitedSource) => url && openLink(url);

/**
 * Returns a function that opens a source by its number. It reads the sources from a ref, so that their changes don't
 * render the text again.
 */
function useSourceLinks(sources: CitedSource[], open: Props['onSource'] = openLinkOf) {
  const latest = useRef({ sources, open });
  useEffect(() => {
    latest.current = { sources, open };
  }, [sources, open]);

  return (number: number) => {
    haptics.lightImpact();
    const source = latest.current.sources.find(({ index }) => index === number);
    if (source) latest.current.open(source);
  };
}
