import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';

/** What the user wrote, without what the app added about an open document. */
export const userMessageText = (content?: string): string =>
  stripCanvasMarkers(content ?? '').trim() || (content ?? '').trim();
