import { createContext, type ReactNode, use } from 'react';
import type { View } from 'react-native';
import type { BlockGap } from '@/markdown/data/blockGap';
import type { MarkdownNode, MarkdownNodeType } from '@/markdown/data/markdownNodes';
import type { ThemeColors } from '@/theme/colors';
import type { OpenInCanvas } from './code/CodeHeader';
import type { MarkdownStyles } from './markdownStyles';

/** For a text that isn't to look like a reply. */
export type MarkdownLook = {
  styles: MarkdownStyles;
  gapBetween: BlockGap;
  /** In place of the usual drawing of these kinds of node. */
  drawings: Partial<Record<MarkdownNodeType, (props: { node: MarkdownNode }) => ReactNode>>;
  /** Hears where each block is drawn, and when it goes. */
  noteBlock?: (key: string, block: View | null) => void;
};

/** What the parts of one reply share. It stays the same object while the reply's text grows. */
export type MarkdownSurroundings = {
  colors: ThemeColors;
  styles: MarkdownStyles;
  /** Without sources, numbers in brackets are ordinary text. */
  hasSources: boolean;
  openSource: (number: number) => void;
  openLink: (href: string) => unknown;
  messageId?: string;
  /** Only where there is a canvas. */
  openInCanvas?: OpenInCanvas;
  drawings?: MarkdownLook['drawings'];
  noteBlock?: MarkdownLook['noteBlock'];
};

export const MarkdownContext = createContext<MarkdownSurroundings | null>(null);

export function useMarkdown(): MarkdownSurroundings {
  const surroundings = use(MarkdownContext);
  if (!surroundings) throw new Error('useMarkdown must be used within a StableMarkdown');
  return surroundings;
}
