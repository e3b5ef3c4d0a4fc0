/*
 * Lists a project's files, reads a single one and picks the file to show first. Both requests use
 * the project's own path; adding a file's `path` to the query asks for that file instead of the
 * list.
 */
import type { LibraryProjectId } from '@/services/ids';
import { asRecord } from '@/services/parse';
import { apiPath, isSecureAddress } from '@/services/requests';
import { projectFailure, requestProjects } from './projectRequest';

export type LibraryProjectFile = { path: string; name: string; bytes: number; kind: string };
/**
 * Either the text itself or a secure address from which the file can be loaded.
 */
export type LibraryProjectFileContent = { content: string } | { url: string };

export const LIST_FILES_FAILED = 'Project files could not be loaded. Please retry.';
export const OPEN_FILE_FAILED = 'This file could not be opened. Please retry.';

/**
 * A single malformed entry fails the whole list, so callers never get a partial one.
 */
export async function listLibraryProjectFiles(
  projectId: LibraryProjectId,
  signal?: AbortSignal,
): Promise<LibraryProjectFile[]> {
  const { files } = await requestProjects(apiPath`library/projects/${projectId}`, {
    signal,
    failure: LIST_FILES_FAILED,
  });
  if (!Array.isArray(files)) throw projectFailure(LIST_FILES_FAILED);
  return files.map(asRecord).map(({ path, name, bytes, kind }) => {
    if (
      typeof path !== 'string' ||
      typeof name !== 'string' ||
      typeof bytes !== 'number' ||
      typeof kind !== 'string'
    )
      throw projectFailure(LIST_FILES_FAILED);
    return { path, name, bytes, kind };
  });
}

/**
 * Text takes precedence over an address. With `view` set to "source", an address isn't accepted,
 * so the caller gets text or an error.
 */
export async function readLibraryProjectFile(
  projectId: LibraryProjectId,
  path: string,
  signal?: AbortSignal,
  view?: 'source',
): Promise<LibraryProjectFileContent> {
  const { content, url, tooLarge } = await requestProjects(apiPath`library/projects/${projectId}`, {
    query: { path, view },
    signal,
    failure: OPEN_FILE_FAILED,
  });
  if (typeof content === 'string') return { content };
  if (!view && isSecureAddress(url)) return { url };
  throw projectFailure(
    tooLarge === true
      ? 'This file is too large to preview. Download it from the web Library.'
      : OPEN_FILE_FAILED,
  );
}

/**
 * Goes by the ending alone, in any case: "about.HTM" is html, "a.css" is text.
 */
export function fileKind(path: string) {
  if (/\.html?$/i.test(path)) return 'html';
  return /\.(?:md|markdown)$/i.test(path) ? 'markdown' : 'text';
}

/**
 * Sorted by preference, which beats the order of the project's files: "src/index.html" followed by
 * "index.html" gives "index.html".
 */
const USUAL_ENTRIES = ['index.html', 'public/index.html', 'src/index.html'];

/** Returns the path of the file that a project shows first. */
export function entryFile(files: Pick<LibraryProjectFile, 'path'>[]) {
  // Without a usual entry, the first HTML file wins, then the first Markdown file, in the given
  // order. A project with neither gives null.
  const paths = files.map(({ path }) => path);
  return (
    USUAL_ENTRIES.find((path) => paths.includes(path)) ??
    paths.find((path) => fileKind(path) === 'html') ??
    paths.find((path) => fileKind(path) === 'markdown') ??
    null
  );
}
