import { createStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';

/** The rows from `first` to `last`, by their ids; without an id, those up to the list's end. */
export type DrawnRows = {
  first?: string;
  last?: string;
  /** The room that the other rows take, as high as they were when they were drawn. */
  above: number;
  below: number;
};

/** How far the screen is from the two ends of the list, and how high it is. */
export type ListView = { toStart: number; toEnd: number; height: number };

/** In screens: rows are drawn before they come so near, and dropped when they are farther away. */
const DRAW_WITHIN = 1.5;
const DROP_BEYOND = 3;
/** A row that was never drawn takes no room. So many are drawn at once to learn their heights. */
const AT_ONCE = 6;

/** Chooses which rows of a conversation are drawn: at first the newest ones. */
export function createRowWindow() {
  const drawn = createStore<DrawnRows>({ above: 0, below: 0 });
  const heights = new Map<string, number>();
  const kept: string[] = [];
  let drawsAll = false;

  return {
    drawn,
    measure: (id: string, height: number) => heights.set(id, height),

    /** The row, and those between it and the screen, stay drawn until the returned function is called. */
    keep(id: string) {
      kept.push(id);
      return () => void kept.splice(kept.indexOf(id), 1);
    },

    /** From the next update on, all rows are drawn, also those that are added later. */
    drawAll() {
      drawsAll = true;
    },
    /** From the next update on, only the rows near the screen are drawn again. */
    dropFar() {
      drawsAll = false;
    },

    update(ids: string[], view: ListView) {
      if (drawsAll) return patch(drawn, { first: ids[0], last: undefined, above: 0, below: 0 });
      const { above, below } = drawn.snapshot();
      const { first, end } = findRange(ids, drawn.snapshot());
      // A row whose height isn't known is never dropped.
      const rows = ids.map((id) => (kept.includes(id) ? undefined : heights.get(id)));
      const before = leaveOut(rows, { count: first, room: above }, view.toStart, view.height);
      const after = leaveOut(
        rows.reverse(),
        { count: ids.length - end, room: below },
        view.toEnd,
        view.height,
      );
      // The first row is always named: "the newest ones" would slide on with each message, and leave no room behind.
      if (drawn.snapshot().first === ids[before.count] && after.count === ids.length - end) return;
      drawn.set({
        first: ids[before.count],
        last: after.count > 0 ? ids[ids.length - after.count - 1] : undefined,
        above: before.room,
        below: after.room,
      });
    },
  };
}

/** Where the drawn rows stand in the list; `end` is the position behind the last of them. */
export function findRange(ids: string[], { first, last }: DrawnRows) {
  const lastIndex = last === undefined ? -1 : ids.indexOf(last);
  const end = lastIndex === -1 ? ids.length : lastIndex + 1;
  const firstIndex = first === undefined ? -1 : ids.indexOf(first);
  return { first: firstIndex === -1 ? Math.max(end - AT_ONCE, 0) : firstIndex, end };
}

type LeftOut = { count: number; room: number };

/** How many rows at one end of the list are left out, when the screen is so far from that end. */
function leaveOut(
  heights: (number | undefined)[],
  { count, room }: LeftOut,
  distance: number,
  screen: number,
): LeftOut {
  for (let unknown = 0; count > 0 && unknown < AT_ONCE && room > distance - DRAW_WITHIN * screen; count--) {
    const height = heights[count - 1];
    if (height === undefined) unknown++;
    else room -= height;
  }
  for (let height = heights[count]; height !== undefined; height = heights[count]) {
    if (room + height > distance - DROP_BEYOND * screen) break;
    room += height;
    count++;
  }
  return { count, room };
}
