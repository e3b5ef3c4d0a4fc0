/*
 * Checks which rows `MessageAttachments` shows in two edge cases: when a project's PDFs are
 * fetched again and the request fails, and when an image has no URL yet.
 */
import { act, screen } from '@testing-library/react-native';
import { chatIdOf } from '@/chat/screen/stores/conversation/conversation';
import { say } from '@/chat/screen/stores/send/say';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { wait } from '@/services/timing';
import { renderUi } from '@/testing/renderUi';
import { startTestChat, untilSettled } from '@/testing/testChatSession';
import { MessageAttachments } from './MessageAttachments';

test('the PDFs of a delivered project stay if a context changes while the service is failing', async () => {
  const { chat, fault, stop } = await startTestChat();
  await say(chat, 'zip');
  // The attachments are read from the last message, so the reply has to be finished first.
  await untilSettled(chat);
  const attachments = chat.messages.getMessages().at(-1)?.attachments ?? [];
  const chatId = chatIdOf(chat);
  await renderUi(<MessageAttachments attachments={attachments} chatId={chatId} isUser={false} />);
  // The PDF must be there before the fault is set; otherwise the check at the end wouldn't show
  // that it was kept.
  await screen.findByText('three-islands-in-a-day.pdf');

  // Set before the queries are invalidated, so that the new request is the one that gets the 500.
  await fault({ path: `/api/chats/${chatId}/project`, status: 500 });
  await act(async () => {
    await queryClient.invalidateQueries({ queryKey: queryKeys.projects.all });
    // React is notified of the response in a task of its own.
    await wait(0);
  });
  expect(screen.getByText('three-islands-in-a-day.pdf')).toBeOnTheScreen();
  stop();
});

test('a photo that isn’t uploaded yet is shown by its name', async () => {
  // The name is visible text only in a file row. An image tile has it merely as its accessibility
  // label, which `getByText` doesn't find.
  const photo = { type: 'image' as const, url: '', name: 'harbour.jpg', mimeType: 'image/jpeg' };
  await renderUi(<MessageAttachments attachments={[photo]} isUser />);
  expect(screen.getByText('harbour.jpg')).toBeOnTheScreen();
});
