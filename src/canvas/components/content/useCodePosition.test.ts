/*
 * Mounts the hook without a scroll view, so no size is ever reported, and unmounts it at once.
 */
import { renderHook } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { ReadingPositionContext } from './readingPosition';
import { useCodePosition } from './useCodePosition';

test('code that closes before it was laid out keeps its reading position', () => {
  for (const line of [0, 2]) {
    const position = { line };
    const wrapper = ({ children }: PropsWithChildren) =>
      createElement(ReadingPositionContext, { value: position }, children);
    // With height 0, `findLine` returns undefined, and saving falls back to the old line.
    renderHook(() => useCodePosition('a\nb\nc\nd'), { wrapper }).unmount();
    expect(position.line).toBe(line);
  }
});
