import type { LibraryProjectId } from '@/services/ids';

export type ProjectCanvasRequest = {
  chatId: string;
  projectId: LibraryProjectId;
  title?: string;
  previewUrl?: string;
};

type Listener = (request: ProjectCanvasRequest) => void;

const listeners = new Set<Listener>();

/** Opens a project of the library in the canvas of a chat, if that chat is on screen. */
export function requestProjectCanvas(request: ProjectCanvasRequest) {
  for (const listener of [...listeners]) listener(request);
}

export function onProjectCanvasRequest(listener: Listener): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
