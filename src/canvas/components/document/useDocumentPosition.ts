import { useEffect, useRef, useState } from 'react';
import type { ScrollView, ScrollViewProps, View } from 'react-native';
import { useReadingPosition } from '@/canvas/components/content/readingPosition';
import { topOfBlock } from '@/markdown/components/text/topOfBlock';
import { readMarkdown } from '@/markdown/data/markdownDocument';
import type { MarkdownNode } from '@/markdown/data/markdownNodes';
import { type MathExpression, mathPlaceholders } from '@/markdown/data/math/math';
import { extractNodeText } from '@/markdown/data/tableTexts';
import { interpolate } from '@/services/interpolate';
import { decodeUrlPart } from '@/services/urls';

/** The types of React Native lack this method. */
type MeasuredScrollView = ScrollView & { getInnerViewRef: () => View | null };

/**
 * Keeps the reading position of a document. Returns props for its scroll view, `blockRef`, to call with each rendered
 * block, and `showHeading`, which follows a link such as "#next-steps". `text` begins on `firstLine`, and has
 * placeholders for its formulas.
 */
export function useDocumentPosition(text: string, expressions: MathExpression[], firstLine: number) {
  const ref = useRef<MeasuredScrollView>(null);
  const scrollTop = useRef(0);
  /** By a block's index in the document, such as "3". */
  const [blocks] = useState(() => new Map<string, View>());

  /** Returns the source lines of the document's start and of each rendered block, and how far down they are. */
  function measureBlocks() {
    const sourceLines = blockLines(text, expressions);
    const content = ref.current?.getInnerViewRef();
    const rendered = sourceLines.flatMap((line, index) => {
      const block = blocks.get(String(index));
      return block && content ? { line: firstLine + line, top: topOfBlock(block, content) } : [];
    });
    return {
      lines: [firstLine, ...rendered.map(({ line }) => line)],
      tops: [0, ...rendered.map((block) => block.top)],
    };
  }

  useReadingPosition({
    findLine() {
      if (scrollTop.current <= 0) return firstLine;
      const { lines, tops } = measureBlocks();
      return interpolate(tops, lines, scrollTop.current);
    },
    showLine(line) {
      const { lines, tops } = measureBlocks();
      scrollTop.current = interpolate(lines, tops, line);
      ref.current?.scrollTo({ y: scrollTop.current, animated: false });
    },
  });

  // A ref, so that `showHeading` stays the same while the user types. Otherwise every block would render again.
  const latestText = useRef(text);
  useEffect(() => {
    latestText.current = text;
  }, [text]);
  const showHeading = (link: string) => {
    const heading = blocks.get(String(findHeading(latestText.current, link)));
    const content = ref.current?.getInnerViewRef();
    if (heading && content) ref.current?.scrollTo({ y: topOfBlock(heading, content), animated: false });
  };

  const scrollProps: ScrollViewProps = {
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }) {
      scrollTop.current = nativeEvent.contentOffset.y;
    },
  };
  const blockRef = (index: string, block: View | null) => {
    if (block) blocks.set(index, block);
    else blocks.delete(index);
  };
  return { ref, blockRef, showHeading, ...scrollProps };
}

/** Returns the source line of each block. A formula of several lines has a placeholder of one. */
function blockLines(text: string, expressions: MathExpression[]) {
  const byId = new Map(expressions.map((one) => [one.id, one]));
  const sourceLines: number[] = [];
  let sourceLine = 0;
  for (const line of text.split(/\r\n?|\n/)) {
    sourceLines.push(sourceLine);
    const source = line.replace(mathPlaceholders(), (_, id) => byId.get(id)?.source ?? '');
    sourceLine += source.split('\n').length;
  }
  const { sections } = readMarkdown(text, byId);
  return sections.flat().map((block) => sourceLines[block.line ?? 0] ?? 0);
}

/** Returns the index of the block to which a link such as "#next-steps" leads, or -1. */
function findHeading(text: string, link: string) {
  const name = comparable(decodeUrlPart(link) ?? link);
  const isNamed = (block: MarkdownNode) =>
    block.type.startsWith('heading') && comparable(extractNodeText(block)) === name;
  return name ? readMarkdown(text).sections.flat().findIndex(isNamed) : -1;
}

/** Models link to the heading "1. Food & drink" as "#1-food--drink", "#1-food-drink" or "#1.-food-&-drink". */
const comparable = (text: string) => text.toLowerCase().replace(/[^\p{L}\p{M}\p{N}]+/gu, '');
