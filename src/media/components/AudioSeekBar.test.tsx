/*
 * Checks the steps that a screen reader makes on the seek bar.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderUi } from '@/testing/renderUi';
import { AudioSeekBar } from './AudioSeekBar';

test('a step with a screen reader moves the position by five seconds, but not beyond the end', async () => {
  const onSeek = jest.fn();
  const bar = (positionMs: number) => (
    <AudioSeekBar positionMs={positionMs} durationMs={20_000} accessibilityLabel="Position" onSeek={onSeek} />
  );
  await renderUi(bar(10_000));
  const step = (actionName: string) =>
    fireEvent(screen.getByRole('adjustable', { name: 'Position' }), 'accessibilityAction', {
      nativeEvent: { actionName },
    });
  // The bar doesn't move by itself. Both steps start from 10 seconds, giving 15 and 5, until the
  // new position is passed in. From 18, the step stops at 20.
  step('increment');
  step('decrement');
  screen.rerender(bar(18_000));
  step('increment');
  expect(onSeek.mock.calls).toEqual([[15_000], [5000], [20_000]]);
});
