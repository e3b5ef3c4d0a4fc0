import { type ComponentType, lazy, type ReactNode } from 'react';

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
  /** What it takes while it's being loaded. */
  height: number;
};

const diagram: FenceKind = {
  component: lazy(async () => ({ default: (await import('../MermaidDiagram')).ChatMermaidBlock })),
  height: 240,
};

/** By the first word behind the opening marks. Any other block is code. */
export const fences: Record<string, FenceKind | undefined> = {
  card: {
    component: lazy(async () => ({ default: (await import('../cards/InlineCard')).InlineCard })),
    height: 0,
  },
  chart: {
    component: lazy(async () => ({ default: (await import('../charts/ChartBlock')).ChartBlock })),
    height: 240,
  },
  mermaid: diagram,
  mmd: diagram,
};
