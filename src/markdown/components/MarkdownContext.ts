import { createContext, type ReactNode, use } from 'react';
import type { View } from 'react-native';
import type { BlockGap } from '@/markdown/data/blockGap';
import type { MarkdownNode, MarkdownNodeType } from '@/markdown/data/markdownNodes';
import type { ThemeColors } from '@/theme/colors';
import type { OpenInCanvas } from './code/CodeHeader';
import type { MarkdownStyles } from './markdownStyles';

/** Changes how the markdown looks, for texts that aren't replies. */
export type MarkdownLook = {
  styles: MarkdownStyles;
  gapBetween: BlockGap;
  /** Components that replace the usual ones for these types of nodes. */
  drawings: Partial<Record<MarkdownNodeType, (props: { node: MarkdownNode }) => ReactNode>>;
  /** Called with each block's view when it is mounted, and with null when it is unmounted. */
  noteBlock?: (key: string, block: View | null) => void;
};

/** What all parts of a reply share. It stays the same object while the reply's text grows. */
export type MarkdownSurroundings = {
  colors: ThemeColors;
  styles: MarkdownStyles;
  /** If false, numbers in brackets are ordinary text. */
  hasSources: boolean;
  openSource: (number: number) => void;
  openLink: (href: string) => unknown;
  messageId?: string;
  /** Undefined where there is no canvas. */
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
