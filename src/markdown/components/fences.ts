import type { ComponentType, ReactNode } from 'react';
import { lazyPart } from '@/ui/lazyPart';

export type FenceProps = {
  code: string;
  /** The block is still being written. */
  isStreaming: boolean;
  /** The block as code, for what can't be drawn. */
  fallback: ReactNode;
};

type FenceKind = {
  /** Loaded when the first such block shows. */
  component: ComponentType<FenceProps>;
  /** About what it takes, for the moment until then. */
  height: number;
};

const card = lazyPart<FenceProps>(() => import('./cards/InlineCard').then((module) => module.InlineCard));
const chart = lazyPart(() => import('./charts/ChartBlock').then((module) => module.ChartBlock));
const diagram = lazyPart(() => import('./MermaidDiagram').then((module) => module.ChatMermaidBlock));

/** By the first word behind the opening marks. Any other block is code. */
export const fences: Record<string, FenceKind | undefined> = {
  card: { component: card, height: 120 },
  chart: { component: chart, height: 240 },
  mermaid: { component: diagram, height: 240 },
  mmd: { component: diagram, height: 240 },
};
