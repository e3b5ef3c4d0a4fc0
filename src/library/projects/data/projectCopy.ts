// Copies a project of the library. If the response gets lost, a retry doesn't make a second copy, even after a restart.

import { randomUuid } from '@/services/device/system/randomUuid';
import { deviceRecords } from '@/services/deviceRecords';
import type { LibraryProjectId } from '@/services/ids';
import { noteCreatedRecord } from '@/services/justCreated';
import { makeSure } from '@/services/makeOnce';
import { asRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { isRevision } from './libraryProjects';
import { projectFailure, requestProjects } from './projectRequest';

/**
 * Accepts any version digit, while `COPY_ID` insists on a 4. Every copy's id therefore passes here
 * too, and a copy can be copied in turn.
 */
const PROJECT_ID = /^[\da-f]{8}-[\da-f]{4}-[\da-f]{4}-[89ab][\da-f]{3}-[\da-f]{12}$/i;
/** Matches the ids that `randomUuid` creates. */
const COPY_ID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/i;
/**
 * This is 2,147,483,647. `isRevision` alone would let through any safe integer, which goes far
 * higher.
 */
const HIGHEST_REVISION = 2 ** 31 - 1;

export const COPY_FAILED = 'The copy could not be confirmed. Retry the same copy.';

/**
 * A class of its own lets `performCopy` tell this refusal from failures that are worth retrying
 * with the same id.
 */
export class LibraryProjectCopyConflict extends Error {
  readonly userSafe = true;

  constructor() {
    super('This project changed. Reload it before making a copy.');
  }
}

/**
 * The caller chooses the copy's id, so a repeated request names the same copy. Invalid ids or
 * revisions are refused before anything is sent.
 */
async function copyLibraryProject(projectId: LibraryProjectId, revision: number | null, copyId: string) {
  const isValid = PROJECT_ID.test(projectId) && COPY_ID.test(copyId) && projectId !== copyId;
  if (!isValid || !isRevision(revision) || revision > HIGHEST_REVISION)
    throw projectFailure('Reload this project before making a copy.');
  const response = await makeSure(() =>
    requestProjects(apiPath`library/projects/${projectId}/copy`, {
      body: { copyId, revision },
      failure: COPY_FAILED,
      conflict: new LibraryProjectCopyConflict(),
    }),
  );
  // Compares exactly, which is why `performCopy` passes the id in lower case.
  if (response.projectId !== copyId) throw projectFailure(COPY_FAILED);
  noteCreatedRecord(copyId);
  return copyId;
}

const unfinishedCopies = deviceRecords('project-copy:', { days: 30 });

/**
 * Returns null for a missing or damaged record, and for one saved with a null revision.
 * `performCopy` then begins with a new id.
 */
function readUnfinishedCopy(stored: unknown) {
  const { copyId, revision } = asRecord(stored);
  return typeof copyId === 'string' && COPY_ID.test(copyId) && isRevision(revision)
    ? { copyId, revision }
    : null;
}

/**
 * A stored copy wins over the argument: with revision 3 on record, a call with 99 still sends 3
 * and the old id. The record must be written before the request, or a lost response would leave no
 * id to retry with.
 */
async function performCopy(projectId: LibraryProjectId, revision: number | null) {
  const record = unfinishedCopies.at(projectId);
  const copy = readUnfinishedCopy(await record.read()) ?? { copyId: randomUuid(), revision };
  // After a lost response, the same copy is requested again.
  if (!(await record.write(copy))) throw projectFailure(COPY_FAILED);
  try {
    const copyId = await copyLibraryProject(projectId, copy.revision, copy.copyId.toLowerCase());
    await record.remove();
    return copyId;
  } catch (error) {
    // The stored revision would be refused again on each retry, so a conflict ends this copy.
    // Other failures keep the record.
    if (error instanceof LibraryProjectCopyConflict) await record.remove();
    throw error;
  }
}

/**
 * Holds the running copy of each project, so that simultaneous calls share one promise. Keys are
 * in lower case because ids may differ in case.
 */
const runningCopies = new Map<string, Promise<string>>();

/** Starts a copy of the project, or continues an unfinished one. */
export function resumeProjectCopy(projectId: LibraryProjectId, revision: number | null) {
  const id = projectId.toLowerCase();
  const copy = runningCopies.get(id) ?? performCopy(id, revision).finally(() => runningCopies.delete(id));
  runningCopies.set(id, copy);
  return copy;
}
