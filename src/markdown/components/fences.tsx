import type { ComponentType, ReactNode } from 'react';
import { View } from 'react-native';
import { lazyPart } from '@/ui/lazyPart';

export type FenceProps = {
  code: string;
  /** The block is still being written. */
  isStreaming: boolean;
  /** The block as code, for what can't be drawn. */
  fallback: ReactNode;
};

/** What a line that tells of a drawing on its way takes. */
const WAITING = 72;

/** About what a block takes, for the moment until its code is there. */
const room =
  (height: number, whileStreaming = height) =>
  ({ isStreaming }: { isStreaming?: boolean }) => (
    <View style={{ height: isStreaming ? whileStreaming : height }} />
  );

const diagram = lazyPart(() => import('./MermaidDiagram'), 'ChatMermaidBlock', room(240, WAITING));

/** By the first word behind the opening marks. Any other block is code. */
export const fences: Record<string, ComponentType<FenceProps> | undefined> = {
  card: lazyPart(() => import('./cards/InlineCard'), 'InlineCard', room(120)),
  chart: lazyPart(() => import('./charts/ChartBlock'), 'ChartBlock', room(240, WAITING)),
  mermaid: diagram,
  mmd: diagram,
};
