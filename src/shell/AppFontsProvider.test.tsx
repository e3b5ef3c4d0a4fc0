/*
 * Covers both ways to become ready: fonts found at the first render, and a runtime load that
 * fails. Each test sets the list of loaded fonts, renders a consumer of the context and checks the
 * reported timing.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { appFonts } from '@/theme/typefaces';
import { AppFontsProvider, useAppFontsReady } from './AppFontsProvider';

const mockLoadedFonts = jest.fn();
// The inner function delays the lookup of `mockLoadedFonts`, since Jest moves this call above the
// declarations.
jest.mock('expo-font', () => ({ getLoadedFonts: () => mockLoadedFonts() }));
const measure = jest.fn();
performance.measure = measure;

const Screen = () => <Text>{useAppFontsReady() ? 'ready' : 'waiting'}</Text>;
const start = () =>
  render(
    <AppFontsProvider>
      <Screen />
    </AppFontsProvider>,
  );

test('embedded fonts are ready at the first render', async () => {
  mockLoadedFonts.mockReturnValue([...appFonts, 'another']);
  start();
  expect(screen.getByText('ready')).toBeTruthy();
  // Lets the callbacks of the finished load run, as they report the timing.
  await Promise.resolve();
  const detail = { source: 'preloaded', status: 'success' };
  expect(measure).toHaveBeenLastCalledWith('startup.fonts', expect.objectContaining({ detail }));
});

test('if one font fails, the app uses the system’s fonts', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  // With one font absent, the runtime path is taken.
  mockLoadedFonts.mockReturnValue(appFonts.slice(1));
  start();
  expect(screen.getByText('waiting')).toBeTruthy();
  await screen.findByText('ready');
  expect(log.mock.calls[0]).toEqual(['Font loading error:', expect.any(Error)]);
  const detail = { source: 'runtime', status: 'error' };
  expect(measure).toHaveBeenLastCalledWith('startup.fonts', expect.objectContaining({ detail }));
});
