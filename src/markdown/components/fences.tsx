import type { ComponentType, ReactNode } from 'react';
import { View } from 'react-native';
import { lazyPart } from '@/ui/lazyPart';

export type FenceProps = {
  code: string;
  isStreaming: boolean;
  /** The block as code, to show if it can't be drawn. */
  fallback: ReactNode;
};

/** The height of a line such as "Preparing chart…", with its frame. */
const PLACEHOLDER_LINE_HEIGHT = 72;

/** Reserves about the block's height until its code is loaded. */
const placeholder =
  (height: number, whileStreaming = height) =>
  ({ isStreaming }: { isStreaming?: boolean }) => (
    <View style={{ height: isStreaming ? whileStreaming : height }} />
  );

const diagram = lazyPart(
  () => import('./MermaidDiagram'),
  'ChatMermaidBlock',
  placeholder(240, PLACEHOLDER_LINE_HEIGHT),
);

/**
 * The components that draw fenced blocks, by the first word after the opening marks, as in "```chart". Others are shown
 * as code.
 */
export const fences: Record<string, ComponentType<FenceProps> | undefined> = {
  card: lazyPart(() => import('./cards/InlineCard'), 'InlineCard', placeholder(120)),
  chart: lazyPart(
    () => import('./charts/ChartBlock'),
    'ChartBlock',
    placeholder(240, PLACEHOLDER_LINE_HEIGHT),
  ),
  mermaid: diagram,
  mmd: diagram,
};
