import { createContext, type ReactNode, use } from 'react';
import type { View } from 'react-native';
import type { BlockGap } from '@/markdown/data/blockGap';
import type { MarkdownNode, MarkdownNodeType } from '@/markdown/data/markdownNodes';
import type { ThemeColors } from '@/theme/colors';
import type { OpenInCanvas } from './code/CodeHeader';
import type { MarkdownStyles } from './markdownStyles';

/** Changes how `StableMarkdown` draws texts that aren't replies, such as documents. */
export type MarkdownLook = {
  styles: MarkdownStyles;
  gapBetween: BlockGap;
  /** Components that replace the usual ones, by the type of node. */
  components: Partial<Record<MarkdownNodeType, (props: { node: MarkdownNode }) => ReactNode>>;
  blockRef?: (key: string, block: View | null) => void;
  /** Whether users of a phone can select and copy a part of the text. */
  isSelectable?: boolean;
};

/** What all parts of a text need. This stays the same object while the text grows. */
export type MarkdownSurroundings = {
  colors: ThemeColors;
  styles: MarkdownStyles;
  /** Without sources, numbers in brackets are ordinary text. */
  hasSources: boolean;
  openSource: (number: number) => void;
  openLink: (href: string) => unknown;
  /** Opens code in the canvas, the panel for documents. */
  openInCanvas?: OpenInCanvas;
  components?: MarkdownLook['components'];
  blockRef?: MarkdownLook['blockRef'];
  isSelectable?: boolean;
};

export const MarkdownContext = createContext<MarkdownSurroundings | null>(null);

export function useMarkdown(): MarkdownSurroundings {
  const surroundings = use(MarkdownContext);
  if (!surroundings) throw new Error('useMarkdown must be used within a StableMarkdown');
  return surroundings;
}
