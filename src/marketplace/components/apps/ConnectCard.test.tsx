/*
 * Follows a press from the card's button through `useConnectNamedApp` to the request for a link,
 * with the connection service mocked.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { disconnectAgentTool, getAgentConnectLink } from '@/marketplace/data/agentConnections';
import { renderUi } from '@/testing/renderUi';
import { ConnectCard } from './ConnectCard';

jest.mock('@/marketplace/data/agentConnections');

test('a double press on Connect begins only one sign-in', async () => {
  // This promise never settles, so the first sign-in is still under way at the second press.
  jest.mocked(getAgentConnectLink).mockReturnValue(new Promise(() => {}));
  await renderUi(<ConnectCard authRequest={{ appName: 'Gmail', toolkitSlug: 'gmail', isFromText: true }} />);
  const connect = screen.getByRole('button', { name: 'Connect Gmail' });
  // Both presses share one `act`, so the second comes before the button can render as busy.
  await act(async () => {
    fireEvent.press(connect);
    fireEvent.press(connect);
  });
  expect(getAgentConnectLink).toHaveBeenCalledTimes(1);
  expect(disconnectAgentTool).not.toHaveBeenCalled();
});
