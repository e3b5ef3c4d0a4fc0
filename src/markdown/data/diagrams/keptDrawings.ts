import { onUserChange } from '@/services/session/userChange';

type Drawing = { svg: string; height: number };

const MOST = 30;
const LONGEST = 200_000;

/**
 * A cache of the last drawings, by source and colours, so that diagrams appear at once when the user scrolls back to
 * them.
 */
const drawings = new Map<string, Drawing>();
onUserChange(() => drawings.clear());

export const keptDrawing = (key: string) => drawings.get(key);

export function keepDrawing(key: string, drawing: Drawing) {
  if (drawing.svg.length > LONGEST) return;
  drawings.delete(key);
  drawings.set(key, drawing);
  const [oldest = ''] = drawings.keys();
  if (drawings.size > MOST) drawings.delete(oldest);
}
