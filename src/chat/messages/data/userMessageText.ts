import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';

/** Returns what the user wrote, without what the app has added about an open document. */
export const userMessageText = (content?: string): string =>
  stripCanvasMarkers(content ?? '').trim() || (content ?? '').trim();
