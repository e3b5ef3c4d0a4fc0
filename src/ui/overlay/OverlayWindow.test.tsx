/*
 * Checks how `useTurnToOpen` holds back a window while an `OverlayWindow` is open.
 */
import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { OverlayWindow, useTurnToOpen } from './OverlayWindow';

function Scene({ hasSheet, isWanted }: { hasSheet: boolean; isWanted: boolean }) {
  const isOpen = useTurnToOpen(isWanted);
  return (
    <>
      {isOpen && <View testID="window" />}
      {hasSheet && <OverlayWindow visible onRequestClose={() => {}} />}
    </>
  );
}

test('a window waits for the sheet that is open, and stays for those that come after it', () => {
  const { rerender } = render(<Scene hasSheet isWanted={false} />);
  // The sheet is there before the window is wanted, so the first state is false. Without the sheet
  // it becomes true, and the sheet's return leaves it true.
  const states = [true, false, true].map((hasSheet) => {
    rerender(<Scene hasSheet={hasSheet} isWanted />);
    return screen.queryByTestId('window', { includeHiddenElements: true }) !== null;
  });
  expect(states).toEqual([false, true, true]);
});
