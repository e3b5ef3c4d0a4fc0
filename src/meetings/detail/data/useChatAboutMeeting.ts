import { useIsFocused } from 'expo-router';
import { useCreateChat } from '@/chat/data/chats';
import { markAsFromApp } from '@/chat/screen/data/chatRouteEntry';
import { showChat } from '@/chat/screen/data/showChat';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { MeetingRecord } from '@/meetings/data/meeting';
import { useMeetingTitle } from '@/meetings/data/shownTitles';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { showAlert } from '@/services/alerts';
import { patchChatSettings } from '@/turns/data/chatTransport';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

/** Starts a chat about the meeting, and opens it unless the user has left the meeting meanwhile. */
export function useChatAboutMeeting(meeting: MeetingRecord) {
  const { id } = meeting;
  // Gives an untitled meeting a default title, because a chat's settings don't store a meeting without one.
  const title = useMeetingTitle(meeting.title);
  const { text } = useCopy(getMeetingDetailCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const { mutateAsync: createChat } = useCreateChat();
  const isStillOpen = useIsStillActive(useIsFocused());

  async function begin() {
    const chat = await createChat(uiText('Chat: {{p0}}', { p0: title }));
    await patchChatSettings(chat.id, { selected_meetings: [{ id, title }] }).catch((error) =>
      // Not reported, since the chat screen also gets the meeting directly.
      console.warn('[ChatAboutMeeting] Could not select the meeting:', error),
    );
    if (isStillOpen()) showChat(markAsFromApp({ chatId: chat.id, meetingId: id, meetingTitle: title }));
  }

  return useSingleFlight(() =>
    begin().catch(() => showAlert(text('status.error'), text('detail.createChatFailed'))),
  );
}
