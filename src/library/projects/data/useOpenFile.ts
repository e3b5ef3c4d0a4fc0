/*
 * Loads the chosen file of a project and tells how that ended: with text to show, with a link
 * handed on to the system or the share function, or with an error. A new choice sets off the
 * effect, which stores the outcome together with its choice. What callers see is derived from both
 * while rendering.
 */
import { useEffect, useState } from 'react';
import { openWithSystem } from '@/services/device/pages/webPage';
import type { LibraryProjectId } from '@/services/ids';
import { isProtectedFileLink, shareProtectedFile } from '@/services/links/links';
import { OPEN_FILE_FAILED, readLibraryProjectFile } from './projectFiles';
import { projectFailure } from './projectRequest';

/** "source" shows a file's text instead of its preview. */
export type FileChoice = { path: string; view?: 'source' };

type Outcome =
  { status: 'shown'; content: string } | { status: 'openedOutside' } | { status: 'failed'; error: unknown };
export type OpenFile = FileChoice & (Outcome | { status: 'loading' });

async function openFile(
  projectId: LibraryProjectId,
  { path, view }: FileChoice,
  signal: AbortSignal,
): Promise<Outcome | null> {
  const file = await readLibraryProjectFile(projectId, path, signal, view);
  // The read can still finish after an abort. Null then makes the caller store nothing, and no
  // link is opened for a choice that was replaced.
  if (signal.aborted) return null;
  if ('content' in file) return { status: 'shown', content: file.content };

  // A protected link is shared under the last part of the path, so "docs/plan.pdf" gives
  // "plan.pdf". A path that ends in a slash gives no name. If sharing returns false, that counts
  // as a failure.
  if (!isProtectedFileLink(file.url)) await openWithSystem(file.url);
  else if (!(await shareProtectedFile(file.url, { name: path.split('/').at(-1) || undefined, signal })))
    throw projectFailure(OPEN_FILE_FAILED);
  return { status: 'openedOutside' };
}

/** The returned function loads a file again, even if it is open already. */
export function useOpenFile(projectId: LibraryProjectId) {
  const [choice, setChoice] = useState<FileChoice | null>(null);
  const [loaded, setLoaded] = useState<{ choice: FileChoice; outcome: Outcome } | null>(null);

  useEffect(() => {
    if (!choice) return;
    const request = new AbortController();
    // The `catch` stands first, so that an error becomes an outcome like the others. The signal is
    // checked again because the abort may come while a link is being opened, or may itself cause
    // the error.
    openFile(projectId, choice, request.signal)
      .catch((error): Outcome => ({ status: 'failed', error }))
      .then((outcome) => outcome && !request.signal.aborted && setLoaded({ choice, outcome }));
    return () => request.abort();
  }, [projectId, choice]);

  // Choices are compared as objects, not by path. A new object for the same path is therefore
  // "loading" until its own outcome arrives, and an older outcome needs no clearing.
  const file: OpenFile | null = choice && {
    ...choice,
    ...(loaded?.choice === choice ? loaded.outcome : { status: 'loading' }),
  };
  return [file, setChoice] as const;
}
