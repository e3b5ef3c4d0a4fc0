import type { CanvasWorkspace } from './canvasWorkspace';
import { withPictureUrls } from './newPictures';

export type CanvasSaveStatus = 'idle' | 'saving' | 'saved' | 'error' | 'conflict';

/** What saving needs from a canvas. */
export type SyncedCanvas = {
  workspace: () => CanvasWorkspace;
  setWorkspace: (workspace: CanvasWorkspace) => void;
  setStatus: (status: CanvasSaveStatus) => void;
  /** Null if there is no stored workspace, or it couldn't be loaded. */
  onLoaded: (workspace: CanvasWorkspace | null) => void;
  /** Null if there is no user to ask. */
  onConflict: (() => unknown) | null;
};

/** Returns a canvas without a screen, for saving a workspace in the background. */
export function createHiddenCanvas(workspace: CanvasWorkspace, onLoaded?: () => void): SyncedCanvas {
  let current = workspace;
  const setWorkspace = (next: CanvasWorkspace | null) => {
    // Its pictures may have been uploaded in the meantime.
    current = withPictureUrls(next ?? current);
  };
  return {
    workspace: () => current,
    setWorkspace,
    setStatus: () => {},
    onLoaded(stored) {
      setWorkspace(stored);
      onLoaded?.();
    },
    onConflict: null,
  };
}
