/*
 * Drives `VideoView` with a fake player whose status the test changes by hand, and fires the
 * listener that the component registered for `timeUpdate`. While the status is `loading`, such an
 * event must reach `onProgress`; afterwards it must reach `onStatus`.
 */
import { act, render } from '@testing-library/react-native';
import { VideoView } from './VideoView';

const mockListeners: Record<string, () => void> = {};
const mockPlayer = {
  status: 'loading',
  addListener(event: string, listener: () => void) {
    mockListeners[event] = listener;
    return { remove() {} };
  },
  pause() {},
};
jest.mock('expo-video', () => ({ VideoView: () => null, useVideoPlayer: () => mockPlayer }));
jest.mock('./audioSession', () => ({ trackVideo() {} }));

test('on Android, a video that is still loading reports that it is arriving', () => {
  const [onStatus, onProgress] = [jest.fn(), jest.fn()];
  const start = { positionMs: 0, isPlaying: false };
  const others = { start, connect() {}, onSize() {}, onError() {} };
  render(<VideoView source={{ uri: 'a.mp4' }} onStatus={onStatus} onProgress={onProgress} {...others} />);
  act(() => mockListeners.timeUpdate?.());
  expect([onStatus, onProgress].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  // The component reads the status from the player at each event, so changing it here needs no new
  // render.
  mockPlayer.status = 'readyToPlay';
  act(() => mockListeners.timeUpdate?.());
  expect([onStatus, onProgress].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});
