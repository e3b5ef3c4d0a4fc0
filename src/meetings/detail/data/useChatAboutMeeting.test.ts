/*
 * Checks that a chat started from an untitled meeting gets the meeting in two ways: through the
 * route entry passed to showChat, and through the settings stored with the chat. Both must carry
 * the default title. The meeting comes from a new test user, and its title is blanked before it
 * reaches the hook.
 */
import { act, waitFor } from '@testing-library/react-native';
import { fetchChatWithMessages } from '@/chat/data/chatDetail';
import { decodeChatRouteEntry } from '@/chat/screen/data/chatRouteEntry';
import { showChat } from '@/chat/screen/data/showChat';
import { fetchMeetings } from '@/meetings/data/meetingsApi';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { useChatAboutMeeting } from './useChatAboutMeeting';

// The hook opens the chat only while its screen is active, so the screen has to count as focused
// here.
jest.mock('expo-router', () => ({ useIsFocused: () => true, router: {} }));
jest.mock('@/chat/screen/data/showChat', () => ({ showChat: jest.fn() }));

beforeAll(prepareQueries);

test('a chat about a meeting without a title also uses the meeting', async () => {
  const user = await signInNewUser({ meetings: { count: 1 } });
  const [meeting] = (await fetchMeetings()).meetings;
  if (!meeting) throw new Error('There is no meeting');
  const { result } = renderDataHook(() => useChatAboutMeeting({ ...meeting, title: '' }), { user });
  // The second item of the hook's result starts the chat. The hook calls showChat after it has
  // tried to store the settings, so waiting for that call also ensures that the fetch below
  // doesn't come too early.
  act(() => result.current[1]());
  await waitFor(() => expect(showChat).toHaveBeenCalled());

  const opened = decodeChatRouteEntry(jest.mocked(showChat).mock.lastCall?.[0] ?? {});
  const expected = { id: meeting.id, title: 'Untitled meeting' };
  expect(opened).toMatchObject({ meeting: expected });
  const stored = await fetchChatWithMessages((opened !== 'invalid' && opened?.chatId) || '');
  expect(stored.selected_meetings).toEqual([expected]);
});
