/*
 * Draws two backgrounds together and searches the serialized output for their colours and pattern
 * ids.
 */
import { render } from '@testing-library/react-native';
import { getThemeColors } from './colors';
import { GradientBackground } from './GradientBackground';

const mockColors = getThemeColors('ember', 'dark');
jest.mock('./ThemeProvider', () => ({ useTheme: () => ({ colors: mockColors, colorMode: 'dark' }) }));

test('each background on a screen has its own texture and colour', () => {
  const { toJSON } = render(
    <>
      <GradientBackground />
      <GradientBackground surface="sidebar" />
    </>,
  );
  const drawn = JSON.stringify(toJSON());
  const all = (pattern: RegExp) => [...drawn.matchAll(pattern)].map(([, found]) => found);

  expect(all(/"backgroundColor":"(#\w+)"/g)).toEqual([mockColors.background, mockColors.sidebarBackground]);
  const patterns = all(/"name":"(\w+)"/g);
  // Two backgrounds with a grain and a fiber tile each make four ids; a shared id would shrink the
  // set.
  expect(new Set(patterns).size).toBe(4);
  // Each rectangle must use its own background's tile.
  expect(all(/"brushRef":"(\w+)"/g)).toEqual(patterns);
});
