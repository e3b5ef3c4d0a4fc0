/*
 * Makes the web view's module throw when it is loaded, then checks that pressing play hands over
 * the video's link.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderUi } from '@/testing/renderUi';
import { YouTubeEmbed } from './YouTubeEmbed';

jest.mock('react-native-webview', () => {
  throw new Error('The native module could not be found');
});
const mockOpen = jest.fn(async (_url: string) => {});
// The arrow function reads `mockOpen` only when called, since Jest moves `jest.mock` above the
// constant.
jest.mock('@/services/device/pages/webPage', () => ({ openWithSystem: (url: string) => mockOpen(url) }));

test('in a build without a web view a video opens outside the app', async () => {
  await renderUi(<YouTubeEmbed videoId="abcdefghijk" url="https://youtu.be/abcdefghijk" />);
  fireEvent.press(screen.getByRole('button', { name: 'Play video' }));
  expect(mockOpen).toHaveBeenCalledWith('https://youtu.be/abcdefghijk');
});
