import { createStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';

/** Without `lastId`, the rows reach to the end. Without `firstId`, they are the last few. */
export type RenderedRows = {
  firstId?: string;
  lastId?: string;
  /** The space left for the other rows: their height when they were last rendered. */
  above: number;
  below: number;
};

/** The screen's distance from the list's two ends, and its height. */
export type ListView = { toStart: number; toEnd: number; height: number };

/** In screen heights. Rows nearer to the screen than this are rendered. */
const RENDER_WITHIN = 1.5;
/** Rows farther away than this are dropped, unless the caller wants to keep more. */
const DROP_BEYOND = 3;
/** This many rows whose height isn't known yet are rendered at once. */
const AT_ONCE = 6;

/** Decides which rows of a conversation are rendered: at first the newest ones. */
export function createRowWindow() {
  const rendered = createStore<RenderedRows>({ above: 0, below: 0 });
  const heights = new Map<string, number>();
  const kept: string[] = [];
  let rendersAll = false;

  return {
    rendered,
    measure: (id: string, height: number) => heights.set(id, height),

    /** Keeps a row rendered, and all rows between it and the screen. */
    keep(id: string) {
      kept.push(id);
      return () => void kept.splice(kept.indexOf(id), 1);
    },

    /** Also renders rows that are added later. */
    renderAll() {
      rendersAll = true;
    },
    stopRenderingAll() {
      rendersAll = false;
    },

    update(ids: string[], view: ListView, dropBeyond = DROP_BEYOND) {
      if (rendersAll) return patch(rendered, { firstId: ids[0], lastId: undefined, above: 0, below: 0 });
      const { above } = rendered.snapshot();
      const { first, end, below } = findRange(ids, rendered.snapshot());
      // `leaveOut` never leaves out rows without a height, such as the kept ones here.
      const rowHeights = ids.map((id) => (kept.includes(id) ? undefined : heights.get(id)));
      const before = leaveOut(
        rowHeights,
        { count: first, room: above },
        view.toStart,
        view.height,
        dropBeyond,
      );
      const after = leaveOut(
        rowHeights.reverse(),
        { count: ids.length - end, room: below },
        view.toEnd,
        view.height,
        dropBeyond,
      );
      // Nothing has changed. (An undefined `firstId` has to be set: otherwise, each new message moves the rendered
      // rows.)
      if (rendered.snapshot().firstId === ids[before.count] && after.count === ids.length - end) return;
      rendered.set({
        firstId: ids[before.count],
        lastId: after.count > 0 ? ids[ids.length - after.count - 1] : undefined,
        above: before.room,
        below: after.room,
      });
    },
  };
}

/**
 * `end` is the position after the last rendered row, and `below` the space left for the rows after it. If the last
 * rendered row is gone, as after "Edit and resend", the rows reach to the end again.
 */
export function findRange(ids: string[], { firstId, lastId, below }: RenderedRows) {
  const lastIndex = lastId === undefined ? -1 : ids.indexOf(lastId);
  const end = lastIndex === -1 ? ids.length : lastIndex + 1;
  const firstIndex = firstId === undefined ? -1 : ids.indexOf(firstId);
  const first = firstIndex === -1 ? Math.max(end - AT_ONCE, 0) : firstIndex;
  return { first, end, below: end < ids.length ? below : 0 };
}

type LeftOut = { count: number; room: number };

/**
 * Returns how many rows to leave out at one end of the list, and their total height (`room`). The screen is `distance`
 * away from that end.
 */
function leaveOut(
  heights: (number | undefined)[],
  { count, room }: LeftOut,
  distance: number,
  screen: number,
  dropBeyond: number,
): LeftOut {
  // Render the rows that have come near the screen.
  for (
    let unmeasured = 0;
    count > 0 && unmeasured < AT_ONCE && room > distance - RENDER_WITHIN * screen;
    count--
  ) {
    const height = heights[count - 1];
    if (height === undefined) unmeasured++;
    else room -= height;
  }
  // Leave out the rows that are now far from it.
  for (let height = heights[count]; height !== undefined; height = heights[count]) {
    if (room + height > distance - dropBeyond * screen) break;
    room += height;
    count++;
  }
  return { count, room };
}
