import { type PropsWithChildren, useEffect } from 'react';
import { CanvasModal } from '@/canvas/components/CanvasModal';
import { CanvasProvider } from '@/canvas/components/CanvasProvider';
import { chatCanvas } from '@/canvas/stores/chatCanvas';
import { ALL_MEETINGS_ID } from '@/chat/data/chatScope';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { watch } from '@/services/watchStores';

/** The canvas of the open chat. Its pages draw on what the conversation has selected. */
export function ChatCanvas({ chat, children }: PropsWithChildren<{ chat: ChatSession }>) {
  const chatId = useChatId(chat);

  useEffect(
    () =>
      watch([chat.scope], () => {
        const { contexts, meetings } = chat.scope.snapshot();
        chatCanvas.setDefaultContextIds(contexts.map(({ id }) => id));
        chatCanvas.setDefaultMeetingIds(meetings.map(({ id }) => id).filter((id) => id !== ALL_MEETINGS_ID));
      }),
    [chat],
  );

  return (
    <CanvasProvider chatId={chatId}>
      {children}
      <CanvasModal />
    </CanvasProvider>
  );
}
