/*
 * Tests the embed without a real web page or browser. Both are replaced by mocks, and the tests
 * play the page's part by calling the callbacks from its latest props. The first test goes from
 * the thumbnail through an ended page to a failure and the outside link. The second counts how
 * often the page is told to pause.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useImperativeHandle } from 'react';
import { claimPlayback } from '@/media/stores/nowPlaying';
import { pauseAllPlayers } from '@/services/device/media/playing';
import type { ForeignPageProps } from '@/services/device/pages/ForeignPage.types';
import { renderUi } from '@/testing/renderUi';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { YouTubeEmbed } from './YouTubeEmbed';

/**
 * Jest moves `jest.mock` calls above the imports and lets their factories refer only to outer
 * variables whose names start with `mock`. The arrow functions in the factories read these
 * constants when called, by which time they are set.
 */
const mockPage = jest.fn((_: ForeignPageProps) => null);
jest.mock('@/services/device/pages/ForeignPage', () => ({
  canShowForeignPages: true,
  ForeignPage: (props: ForeignPageProps) => mockPage(props),
}));
const mockOpen = jest.fn(async (_url: string) => {});
jest.mock('@/services/device/pages/webPage', () => ({ openWithSystem: (url: string) => mockOpen(url) }));

test('a pressed video plays inline; if it can’t be played, it opens outside the app', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  await renderUi(<YouTubeEmbed videoId="abcdefghijk" url="https://youtu.be/abcdefghijk" />);
  expect(mockPage).not.toHaveBeenCalled();

  // Looks the button up on every press, because the thumbnail is mounted anew after the page has
  // ended.
  const play = () => fireEvent.press(screen.getByRole('button', { name: 'Play video' }));
  play();
  // iPhones end the page while the app is in the background. The video doesn't start again by itself.
  act(() => mockPage.mock.lastCall?.[0].onEnded?.());
  play();
  const page = mockPage.mock.lastCall?.[0];
  expect(page?.url).toContain('/embed/abcdefghijk?autoplay=1');

  act(() => page?.onError(new Error('offline')));
  fireEvent.press(screen.getByRole('button', { name: /couldn't complete/ }));
  expect(mockOpen).toHaveBeenCalledWith('https://youtu.be/abcdefghijk');
});

test('the video pauses other players, and pauses when another one or the microphone starts, or the user leaves', async () => {
  const pause = jest.fn();
  // Gives the embed's ref a `pause` method, as the component expects of the page. The hook is
  // allowed here because the mock runs while `ForeignPage` renders.
  mockPage.mockImplementation(({ ref }) => {
    useImperativeHandle(ref, () => ({ pause }));
    return null;
  });
  const onScreen = (isOnTop: boolean) => (
    <IsScreenOnTop value={isOnTop}>
      <YouTubeEmbed videoId="abcdefghijk" url="https://youtu.be/abcdefghijk" />
    </IsScreenOnTop>
  );
  const { rerender } = await renderUi(onScreen(true));
  const stopSound = jest.fn();
  // Another sound holds the playback first, so pressing play must stop it once.
  claimPlayback(stopSound);
  fireEvent.press(screen.getByRole('button', { name: 'Play video' }));
  expect(stopSound).toHaveBeenCalledTimes(1);
  // The counts below add up on one mock: 1 after another sound claims the playback, 2 after all
  // players are paused, 3 after the screen is left.
  claimPlayback(stopSound);
  expect(pause).toHaveBeenCalledTimes(1);
  pauseAllPlayers();
  expect(pause).toHaveBeenCalledTimes(2);
  rerender(onScreen(false));
  expect(pause).toHaveBeenCalledTimes(3);
});
