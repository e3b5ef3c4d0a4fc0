import type { CanvasWorkspace } from './canvasWorkspace';
import { withPlacedPictures } from './newPictures';

export type CanvasSaveStatus = 'idle' | 'saving' | 'saved' | 'error' | 'conflict';

/** The canvas that a draft sync keeps. */
export type SyncedCanvas = {
  workspace: () => CanvasWorkspace;
  setWorkspace: (workspace: CanvasWorkspace) => void;
  setStatus: (status: CanvasSaveStatus) => void;
  /** With the stored workspace, if there is one. */
  onLoaded: (workspace: CanvasWorkspace | null) => void;
  /** Null where nobody can be asked. */
  onConflict: (() => unknown) | null;
};

/** For a workspace that nobody looks at. */
export function unseen(workspace: CanvasWorkspace, onLoaded?: () => void): SyncedCanvas {
  let held = workspace;
  const setWorkspace = (next: CanvasWorkspace | null) => {
    held = withPlacedPictures(next ?? held);
  };
  return {
    workspace: () => held,
    setWorkspace,
    setStatus: () => {},
    onLoaded(stored) {
      setWorkspace(stored);
      onLoaded?.();
    },
    onConflict: null,
  };
}
