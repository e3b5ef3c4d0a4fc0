import fc from 'fast-check';
import { createRowWindow, findRange } from './rowWindow';

const SCREEN = 800;

/** Simulates a list whose rows push each other down as in a web page, and a person who scrolls through it. */
function createList(rowHeights: number[]) {
  const ids = rowHeights.map((_, index) => `row ${index}`);
  const rows = createRowWindow();
  const rendered = () => findRange(ids, rows.rendered.snapshot());
  const heightOf = (from: number, to: number) =>
    rowHeights.slice(from, to).reduce((total, height) => total + height, 0);
  /** The distance from the top of the screen to the end of the list. */
  let fromEnd = SCREEN;

  function settle() {
    for (let round = 0; round < 100; round++) {
      const { first, end } = rendered();
      for (let index = first; index < end; index++) rows.measure(ids[index] ?? '', rowHeights[index] ?? 0);
      const { above, below } = rows.rendered.snapshot();
      const height = above + heightOf(first, end) + below;
      fromEnd = Math.min(Math.max(fromEnd, SCREEN), Math.max(height, SCREEN));
      const toEnd = fromEnd - SCREEN;
      const before = rows.rendered.snapshot();
      rows.update(ids, { toStart: height - fromEnd, toEnd, height: SCREEN });
      if (rows.rendered.snapshot() === before) return;
    }
    throw new Error('The window does not come to rest.');
  }
  settle();

  return {
    rendered,
    keep: rows.keep,
    renderAll: rows.renderAll,
    stopRenderingAll: rows.stopRenderingAll,
    scrollBy(distance: number) {
      fromEnd -= distance;
      settle();
    },
    /** Whether there is no blank space on the screen, except where the list ends. */
    isCovered() {
      const { first, end } = rendered();
      const top = heightOf(first, ids.length);
      const bottom = heightOf(end, ids.length);
      return (top >= fromEnd || first === 0) && bottom <= fromEnd - SCREEN;
    },
  };
}

test('a long conversation opens with its newest rows, and renders others when they come near', () => {
  const list = createList(Array(1000).fill(200));
  expect(list.rendered().end).toBe(1000);
  expect(list.rendered().first).toBeGreaterThan(975);

  // Scrolling stops at the first rendered row. The ones before it are rendered in the next step.
  for (let screens = 0; screens < 25; screens++) list.scrollBy(-SCREEN);
  const { first, end } = list.rendered();
  expect(first).toBeLessThan(900);
  expect(end).toBeLessThan(960);
  expect(end - first).toBeLessThan(50);

  list.scrollBy(1_000_000);
  expect(list.rendered().end).toBe(1000);
  expect(list.rendered().first).toBeGreaterThan(970);
});

test('a row that is kept stays rendered, however far the user scrolls', () => {
  const list = createList(Array(100).fill(200));
  const end = list.keep('row 95');
  for (let screens = 0; screens < 15; screens++) list.scrollBy(-SCREEN);
  expect(list.rendered().end).toBe(96);
  end();
  list.scrollBy(-SCREEN);
  expect(list.rendered().end).toBeLessThan(70);
});

test('after `renderAll`, all rows stay rendered until `stopRenderingAll`', () => {
  const list = createList(Array(100).fill(200));
  list.renderAll();
  list.scrollBy(-10 * SCREEN);
  expect(list.rendered()).toEqual({ first: 0, end: 100, below: 0 });
  list.stopRenderingAll();
  list.scrollBy(10 * SCREEN);
  expect(list.rendered().end).toBe(100);
  expect(list.rendered().first).toBeGreaterThan(70);
});

test('however a person scrolls, the screen is never blank', () => {
  const heights = fc.array(fc.integer({ min: 20, max: 5000 }), { minLength: 1, maxLength: 80 });
  const moves = fc.array(fc.integer({ min: -9000, max: 9000 }), { maxLength: 20 });
  fc.assert(
    fc.property(heights, moves, (rowHeights, distances) => {
      const list = createList(rowHeights);
      return distances.every((distance) => {
        list.scrollBy(distance);
        return list.isCovered();
      });
    }),
  );
});

test('rows that are added or removed outside the rendered ones don’t change these', () => {
  const rendered = { firstId: 'c', lastId: 'd', above: 40, below: 20 };
  expect(findRange(['a', 'b', 'c', 'd', 'e'], rendered)).toEqual({ first: 2, end: 4, below: 20 });
  expect(findRange(['older', 'a', 'b', 'c', 'd', 'e', 'newer'], rendered)).toEqual({
    first: 3,
    end: 5,
    below: 20,
  });
  // If the last rendered row and all after it are gone, no space is left for them.
  expect(findRange(['a', 'b', 'c'], rendered)).toEqual({ first: 2, end: 3, below: 0 });
  // If all rendered rows are gone, the list starts again with its last rows.
  expect(findRange(['a', 'b'], rendered)).toEqual({ first: 0, end: 2, below: 0 });
});
