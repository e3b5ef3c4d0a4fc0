import { createContext, type PropsWithChildren, useContext, useEffect, useLayoutEffect } from 'react';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { subscribeDocumentChanges } from '@/turns/data/documentChanges';

const CanvasContext = createContext<CanvasController | null>(null);

/**
 * Null outside a chat. The controller never changes, so it wakes nobody: read what you draw with
 * `useStore(canvas.state, select)`.
 */
export const useCanvas = () => useContext(CanvasContext);

type Props = PropsWithChildren<{
  /** Null until the first conversation. */
  canvas: CanvasController | null;
  /** Null is a chat that has no id yet. */
  chatId: string | null;
  /** Stays the same while a new chat gets its id. */
  visitKey: number;
}>;

/** Gives everything inside it the canvas of this chat. */
export function CanvasProvider({ canvas, chatId, visitKey, children }: Props) {
  useLayoutEffect(() => canvas?.showChat(chatId, visitKey), [canvas, chatId, visitKey]);
  useLayoutEffect(() => () => canvas?.showChat(null), [canvas]);
  useEffect(() => (canvas ? subscribeDocumentChanges(canvas.applyDocumentChange) : undefined), [canvas]);

  return <CanvasContext value={canvas}>{children}</CanvasContext>;
}
