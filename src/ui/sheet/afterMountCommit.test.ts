/*
 * Steps through `afterMountCommit` by hand: a map of pending callbacks replaces the animation
 * frames and fake timers drive its time limit, so a test decides which of the two comes first.
 */
import { afterMountCommit } from './afterMountCommit';

const frames = new Map<number, () => void>();
const showFrame = () => {
  // Copied before the map is emptied, because a callback may request another frame, which has to
  // wait for the next `showFrame`.
  const due = [...frames.values()];
  frames.clear();
  for (const draw of due) draw();
};

beforeEach(() => {
  jest.useFakeTimers();
  let id = 0;
  jest.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((draw) => {
    frames.set(++id, () => draw(0));
    return id;
  });
  jest
    .spyOn(globalThis, 'cancelAnimationFrame')
    .mockImplementation((frame) => void frames.delete(Number(frame)));
});
afterEach(() => {
  frames.clear();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('runs once, on the second frame', () => {
  const run = jest.fn();
  afterMountCommit(run);
  showFrame();
  expect(run).not.toHaveBeenCalled();
  showFrame();
  expect(run).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(200);
  expect(run).toHaveBeenCalledTimes(1);
});

test('runs after 100 ms when the frames are late', () => {
  const run = jest.fn();
  afterMountCommit(run);
  showFrame();
  jest.advanceTimersByTime(99);
  expect(run).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  // The timer's run has cancelled the second frame, so drawing now finds nothing and the count
  // stays at 1.
  showFrame();
  expect(run).toHaveBeenCalledTimes(1);
});

test('never runs after it was cancelled, even between the frames', () => {
  const run = jest.fn();
  const cancel = afterMountCommit(run);
  showFrame();
  // The first frame has already requested the second, so this must cancel the newer frame as well
  // as the timer.
  cancel();
  showFrame();
  jest.advanceTimersByTime(200);
  expect(run).not.toHaveBeenCalled();
});
