import { act, renderHook } from '@testing-library/react-native';
import { useHeldHeight } from './useHeldHeight';

test('within a page, a sheet only grows, but when it opens again, it is as high as its content', () => {
  const { result, rerender } = renderHook(useHeldHeight, { initialProps: 'open' });
  const layOut = (height: number) =>
    act(() => result.current.onLayout({ nativeEvent: { layout: { height } } } as never));
  for (const height of [300, 200]) layOut(height);
  expect(result.current.style.minHeight).toBe(300);

  // Android and browsers remove the content at once, so there is no layout while the sheet is closed.
  for (const key of ['closed', 'open']) rerender(key);
  expect(result.current.style.minHeight).toBe(0);
});
