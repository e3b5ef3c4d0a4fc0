import type { ComponentType } from 'react';
import type { CanvasController } from '@/canvas/stores/canvasController';
import type { ProjectCanvasRequest } from '@/canvas/stores/projectRequests';
import { harnessProjectTabId } from '../workspace/canvasTabs';

export type AttachedProjectLink = { id: string; title?: string | null; is_primary?: boolean };

/** What the canvas needs of the library to show a chat's projects. */
export type ProjectLibrary = {
  listAttachedLibraryProjects: (chatId: string, signal: AbortSignal) => Promise<AttachedProjectLink[]>;
  /** The path of the project's entry file, if it has one. */
  findEntryFile: (projectId: string) => Promise<string | null>;
  readLibraryProjectFile: (projectId: string, path: string) => Promise<{ content?: string }>;
  ProjectFilesSession: ComponentType<{ projectId: string; embedded: true }>;
};

/** Null until there is a library: the project view then says that it isn't available. */
export const projectLibrary: ProjectLibrary | null = null;

/** Opens a project's entry file as a tab. False when it has none that can be shown, so that its files are listed instead. */
export async function openProjectEntry(
  canvas: CanvasController,
  { chatId, projectId, title, previewUrl }: ProjectCanvasRequest,
  library = projectLibrary,
): Promise<boolean> {
  try {
    const path = await library?.findEntryFile(projectId);
    const code = path ? (await library?.readLibraryProjectFile(projectId, path))?.content : undefined;
    if (!path || code === undefined) return false;
    const type = /\.html?$/i.test(path) ? 'html' : 'markdown';
    const id = harnessProjectTabId(chatId, projectId);
    if (canvas.state.snapshot().chatId === chatId)
      canvas.openArtifact({
        id,
        type,
        language: type,
        title: title || path,
        code,
        sourceProjectId: projectId,
        previewUrl,
      });
    return true;
  } catch (error) {
    console.warn('[Canvas] Could not open project entry; showing files instead', error);
    return false;
  }
}
