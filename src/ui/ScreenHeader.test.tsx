/*
 * Presses the back button of `ScreenHeader` and records which way out it takes: the router's
 * history, the home screen or the caller's handler.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderUi } from '@/testing/renderUi';
import { ScreenHeader } from './ScreenHeader';

test.each([
  { name: 'goes back one screen', hasPrevious: true, calls: ['back'] },
  {
    name: 'goes home from a screen that was opened by its address',
    hasPrevious: false,
    calls: ['replace /'],
  },
  { name: 'calls the screen’s own handler', hasPrevious: true, onBack: true, calls: ['onBack'] },
])('the back button $name', async ({ hasPrevious, onBack, calls }) => {
  // Holds each call in order, so the comparison also fails if a second way out is taken, such as
  // `back` after `onBack`.
  const called: string[] = [];
  // `goBackOr` chooses between `back` and `replace` by this answer.
  jest.spyOn(router, 'canGoBack').mockReturnValue(hasPrevious);
  jest.spyOn(router, 'back').mockImplementation(() => void called.push('back'));
  jest.spyOn(router, 'replace').mockImplementation((path) => void called.push(`replace ${path}`));

  await renderUi(<ScreenHeader title="Library" onBack={onBack ? () => called.push('onBack') : undefined} />);
  fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  expect(called).toEqual(calls);
});
