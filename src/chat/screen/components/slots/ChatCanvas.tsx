/*
 * Wraps the chat's screen in the canvas provider and, once a conversation has begun, mounts the
 * canvas modal next to the children. Until then `canvas` is null, and `canvasCode` is asked for
 * neither its store nor its modal. Afterwards, an effect passes the chat's scope on to the canvas
 * as its defaults.
 */
import { createElement, type PropsWithChildren, useEffect, useState } from 'react';
import { CanvasProvider } from '@/canvas/components/CanvasProvider';
import { ALL_MEETINGS_ID } from '@/chat/data/chatScope';
import { MediaGate } from '@/chat/messages/components/images/MediaGate';
import { useChatMessageList } from '@/chat/messages/stores/messageStore';
import { useHasOthersTexts } from '@/chat/messages/stores/sentTexts';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { canvasCode } from '@/chat/screen/stores/features/canvasCode';
import { watchLeftDrafts } from '@/chat/screen/stores/features/leftDrafts';
import { useIsVoiceActive } from '@/chat/screen/stores/features/voice';
import { useStore } from '@/services/createStore';
import { watch } from '@/services/watchStores';

/**
 * Provides the chat's canvas, a panel with documents and web pages. Its code isn't loaded before the first
 * conversation.
 */
export function ChatCanvas({ chat, children }: PropsWithChildren<{ chat: ChatSession }>) {
  const chatId = useChatId(chat);
  const visitKey = useStore(chat.conversation, ({ visit }) => visit.key);
  const hasMessages = useChatMessageList(chat.messages).length > 0;
  const hasOthersTexts = useHasOthersTexts(chat.messages, chatId, null);
  const isInCall = useIsVoiceActive(chat);
  const [hasBegun, setHasBegun] = useState(false);
  // Setting state while rendering makes React render this component again before its children, and
  // `!hasBegun` keeps that from looping. The flag is never set back, so the canvas stays mounted
  // even if `chatId` becomes null again.
  if (!hasBegun && (chatId !== null || hasMessages || isInCall)) setHasBegun(true);
  const canvas = hasBegun ? canvasCode.store().chatCanvas : null;

  useEffect(() => watchLeftDrafts(chat), [chat]);
  // Runs again when `canvas` turns from null into the store. `ALL_MEETINGS_ID` is left out of the
  // defaults: meetings with the ids `ALL_MEETINGS_ID` and `a` give just `a`.
  useEffect(() => {
    if (!canvas) return;
    return watch([chat.scope], () => {
      const { contexts, meetings } = chat.scope.snapshot();
      canvas.setDefaultContextIds(contexts.map(({ id }) => id));
      canvas.setDefaultMeetingIds(meetings.map(({ id }) => id).filter((id) => id !== ALL_MEETINGS_ID));
    });
  }, [canvas, chat]);

  return (
    <CanvasProvider canvas={canvas} chatId={chatId} visitKey={visitKey}>
      {children}
      {canvas && (
        <MediaGate chatId={chatId} isBlocking={hasOthersTexts}>
          {createElement(canvasCode.modal().CanvasModal)}
        </MediaGate>
      )}
    </CanvasProvider>
  );
}
