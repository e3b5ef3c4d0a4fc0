import { removeContext, stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';

/** Returns what the user wrote, without what the app has added about an open document. */
export function userMessageText(content = ''): string {
  const written = removeContext(content).trim();
  return stripCanvasMarkers(written).trim() || written;
}
