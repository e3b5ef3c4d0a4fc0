/*
 * Plays numbered deliveries of one run against the shared `chatCanvas`, closes the resulting tab,
 * drops what the app holds in memory, and plays the deliveries again.
 */
import { waitFor } from '@testing-library/react-native';
import { noteSignedInUser } from '@/services/session/userChange';
import { storeRows } from '@/testing/testChats';
import { signInNewUser } from '@/testing/testUser';
import { chatCanvas, openDeliverableInCanvas } from './chatCanvas';

const workspace = () => chatCanvas.state.snapshot().workspace;

test('after a reload, repeated events of a run reopen nothing, and new ones still open documents', async () => {
  const { id: userId } = await signInNewUser();
  const [chatId = ''] = await storeRows('chats', [{ user_id: userId }]);
  const deliver = (eventId: number, code: string) =>
    openDeliverableInCanvas(
      { kind: 'doc', url: '', name: 'Plan', docId: 'plan', code },
      { chatId, messageId: 'm', runId: 'run', eventId },
    );
  const repeatEvents = () => {
    deliver(5, 'first');
    deliver(7, 'second');
  };
  chatCanvas.showChat(chatId);
  repeatEvents();
  await waitFor(() => expect(workspace().tabs).toMatchObject([{ code: 'second' }]));
  chatCanvas.closeTab(workspace().activeTabId ?? '');
  expect(await chatCanvas.saveNow()).toBe(true);

  // After a reload of the page, only what it has stored is left.
  noteSignedInUser(null);
  noteSignedInUser(userId);
  chatCanvas.showChat(chatId);
  // These calls come while the stored tabs are still loading. `lastDeliveries` was cleared with
  // the user change, so event 7, stored with the closed tab, decides: neither 5 nor 7 is above it,
  // and nothing opens.
  repeatEvents();
  await chatCanvas.loaded(chatId);
  // Gives the `then` callbacks of the deliveries their turn, so that the check doesn't pass merely
  // because they haven't run.
  await Promise.resolve();
  expect(workspace()).toMatchObject({ tabs: [], closedTabs: [{ code: 'second' }] });

  deliver(8, 'third');
  await waitFor(() => expect(workspace().tabs).toMatchObject([{ code: 'third' }]));
});
