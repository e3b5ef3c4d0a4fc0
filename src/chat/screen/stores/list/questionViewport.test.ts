/*
 * Checks the offset calculation on its own, then the control that measures a field and scrolls to
 * it a frame later.
 */
import { createQuestionViewport, questionScrollOffset } from './questionViewport';

// The visible area reaches from 172 to 588.
const list = { offset: 1000, viewportTop: 100, viewportHeight: 500, topInset: 60 };

// The field behind the keyboard ends at 640, 52 below the visible area. The card's top moves from
// 300 to 172, hence 128. The tall card exceeds the 416 visible points, so its end at 800 moves to
// 588. A height of 84 puts both edges at 172, which leaves the offset alone.
test.each([
  ['a visible field', { targetTop: 300, targetHeight: 40 }, 1000],
  ['a field behind the keyboard', { targetTop: 600, targetHeight: 40 }, 1052],
  ['a card', { targetTop: 300, targetHeight: 200, alignTop: true }, 1128],
  ['a card that is too tall', { targetTop: 300, targetHeight: 500, alignTop: true }, 1212],
  ['a field under the header, near the start', { targetTop: 132, targetHeight: 40, offset: 10 }, 0],
  ['a list without visible space', { targetTop: 900, targetHeight: 40, viewportHeight: 84 }, 1000],
])('%s', (_, target, offset) => {
  expect(questionScrollOffset({ ...list, ...target })).toBe(offset);
});

test('a field stays in view while the list grows, until the user scrolls', () => {
  jest.useFakeTimers();
  const at = (top: number, height: number) => ({
    measureInWindow: (onMeasured: (x: number, top: number, width: number, height: number) => void) =>
      onMeasured(0, top, 300, height),
  });
  const scrollToOffset = jest.fn();
  const viewport = createQuestionViewport();
  viewport.setArea({
    frame: at(100, 500),
    topInset: 60,
    readOffset: () => 1000,
    scrollToOffset,
    scrollToEnd() {},
  });
  viewport.focusInput(at(600, 40));
  jest.advanceTimersByTime(20);
  expect(scrollToOffset.mock.calls).toEqual([[1052]]);
  viewport.release();
  // The stub still reports the field at 600, so a second scroll would follow here if the release
  // hadn't dropped it.
  viewport.layoutChanged();
  jest.advanceTimersByTime(20);
  expect(scrollToOffset).toHaveBeenCalledTimes(1);
});
