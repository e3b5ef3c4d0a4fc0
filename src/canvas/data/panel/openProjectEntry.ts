import type { CanvasController } from '@/canvas/stores/canvasController';
import type { ProjectCanvasRequest } from '@/canvas/stores/projectRequests';
import {
  entryFile,
  fileKind,
  listLibraryProjectFiles,
  readLibraryProjectFile,
} from '@/library/projects/data/projectFiles';
import { harnessProjectTabId } from '../workspace/canvasTabs';

/** Opens a project's entry file in a tab. Returns false if it has none that can be shown. */
export async function openProjectEntry(
  canvas: CanvasController,
  { chatId, projectId, title, previewUrl }: ProjectCanvasRequest,
): Promise<boolean> {
  try {
    const path = entryFile(await listLibraryProjectFiles(projectId));
    if (!path) return false;
    const file = await readLibraryProjectFile(projectId, path);
    if (!('content' in file)) return false;

    const type = fileKind(path) === 'html' ? 'html' : 'markdown';
    const id = harnessProjectTabId(chatId, projectId);
    // If the user has left the chat, there is nothing more to do.
    if (canvas.state.snapshot().chatId === chatId)
      canvas.openArtifact({
        id,
        type,
        language: type,
        title: title || path,
        code: file.content,
        sourceProjectId: projectId,
        previewUrl,
      });
    return true;
  } catch (error) {
    console.warn('[Canvas] Could not open project entry; showing files instead', error);
    return false;
  }
}
