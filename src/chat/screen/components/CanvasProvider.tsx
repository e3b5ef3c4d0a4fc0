import { createContext, type PropsWithChildren, useContext, useEffect, useLayoutEffect } from 'react';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { subscribeDocumentChanges } from '@/chat/data/turns/documentChanges';
import { onForegroundChange } from '@/services/device/system/foreground';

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
}>;

/** Gives everything inside it the canvas of this chat. */
export function CanvasProvider({ canvas, chatId, children }: Props) {
  useLayoutEffect(() => {
    canvas?.showChat(chatId);
    return () => canvas?.showChat(null);
  }, [canvas, chatId]);
  useEffect(() => (canvas ? subscribeDocumentChanges(canvas.applyDocumentChange) : undefined), [canvas]);
  useEffect(() => onForegroundChange((isActive) => isActive || canvas?.saveWaitingEdits()), [canvas]);

  return <CanvasContext value={canvas}>{children}</CanvasContext>;
}
