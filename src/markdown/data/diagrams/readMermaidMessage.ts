import { asAnyText, isRecord, parseJson } from '@/services/parse';

export const MERMAID_MIN_HEIGHT = 120;
export const MERMAID_MAX_HEIGHT = 560;

export type MermaidMessage =
  | { type: 'error' }
  /** The drawing (`svg`) is only sent once its size is final. */
  | { type: 'size'; height: number; svg?: string };

/** Returns null if the message is invalid. */
export function readMermaidMessage(data: string): MermaidMessage | null {
  const message = parseJson(data);
  if (!isRecord(message)) return null;
  const { type, height, svg } = message;
  if (type === 'error') return { type };
  if (type !== 'size' || typeof height !== 'number' || !Number.isFinite(height)) return null;
  return {
    type,
    height: Math.min(MERMAID_MAX_HEIGHT, Math.max(MERMAID_MIN_HEIGHT, Math.ceil(height))),
    svg: asAnyText(svg),
  };
}
