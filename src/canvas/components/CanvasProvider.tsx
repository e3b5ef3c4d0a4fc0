import { createContext, type PropsWithChildren, useContext, useEffect, useLayoutEffect } from 'react';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { chatCanvas } from '@/canvas/stores/chatCanvas';
import { subscribeDocumentChanges } from '@/chat/data/turns/documentChanges';
import { onForegroundChange } from '@/services/device/system/foreground';

const CanvasContext = createContext<CanvasController | null>(null);

/**
 * Null outside a chat. The controller never changes, so it wakes nobody: read what you draw with
 * `useStore(canvas.state, select)`.
 */
export const useCanvas = () => useContext(CanvasContext);

/** Gives everything inside it the canvas of this chat. Null is a chat that has no id yet. */
export function CanvasProvider({ chatId, children }: PropsWithChildren<{ chatId: string | null }>) {
  useLayoutEffect(() => {
    chatCanvas.showChat(chatId);
    return () => chatCanvas.showChat(null);
  }, [chatId]);
  useEffect(() => subscribeDocumentChanges(chatCanvas.applyDocumentChange), []);
  useEffect(() => onForegroundChange((isActive) => isActive || chatCanvas.saveWaitingEdits()), []);

  return <CanvasContext value={chatCanvas}>{children}</CanvasContext>;
}
