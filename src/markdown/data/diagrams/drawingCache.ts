import { onUserChange } from '@/services/session/userChange';

type Drawing = { svg: string; height: number };

const MAX_DRAWINGS = 30;
const MAX_SVG_LENGTH = 200_000;

/** The last drawings, by their source and colours. Diagrams appear at once when the user scrolls back to them. */
const drawings = new Map<string, Drawing>();
onUserChange(() => drawings.clear());

export const cachedDrawing = (key: string) => drawings.get(key);

export function cacheDrawing(key: string, drawing: Drawing) {
  if (drawing.svg.length > MAX_SVG_LENGTH) return;
  drawings.delete(key);
  drawings.set(key, drawing);
  const [oldest = ''] = drawings.keys();
  if (drawings.size > MAX_DRAWINGS) drawings.delete(oldest);
}
