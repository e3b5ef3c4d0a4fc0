import { createContext, type PropsWithChildren, useContext, useEffect, useLayoutEffect } from 'react';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { subscribeDocumentChanges } from '@/turns/data/documentChanges';

const CanvasContext = createContext<CanvasController | null>(null);

/**
 * Returns null outside a chat, and until its first conversation begins. The controller never changes, so it doesn't
 * re-render the caller: read what you render with `useStore(canvas.state, select)`.
 */
export const useCanvas = () => useContext(CanvasContext);

type Props = PropsWithChildren<{
  /** Null until the first conversation begins. */
  canvas: CanvasController | null;
  /** Null for a new chat that has no id yet. */
  chatId: string | null;
  /** Identifies the visit to a chat, and stays the same when a new chat gets its id. */
  visitKey: number;
}>;

export function CanvasProvider({ canvas, chatId, visitKey, children }: Props) {
  useLayoutEffect(() => canvas?.showChat(chatId, visitKey), [canvas, chatId, visitKey]);
  useLayoutEffect(() => () => canvas?.showChat(null), [canvas]);
  useEffect(() => (canvas ? subscribeDocumentChanges(canvas.applyDocumentChange) : undefined), [canvas]);

  return <CanvasContext value={canvas}>{children}</CanvasContext>;
}
