/*
 * Creates the live sources side by side, so that one failure doesn't stop the others.
 */
import { reloadContextIfRefused } from '@/contexts/data/contextReads';
import { reloadDocumentsRepeatedly } from '@/contexts/data/documents/contextDocuments';
import type { ContextId } from '@/services/ids';
import { createLiveSource, type LiveSourceTarget, refreshLiveSource, type Schedule } from './liveSources';

/** Adds a source for each target, and starts its first sync. Returns the targets that failed, with their errors. */
export async function addLiveSources(projectId: ContextId, targets: LiveSourceTarget[], schedule: Schedule) {
  async function add(target: LiveSourceTarget) {
    try {
      // The first sync isn't awaited. If it can't be started, this is only logged, as the source
      // itself exists by then.
      const { id } = await reloadContextIfRefused(projectId, createLiveSource(projectId, target, schedule));
      if (id)
        refreshLiveSource(projectId, id).catch((error) =>
          console.warn('[LiveSources] Immediate-sync trigger failed for', id, error),
        );
      return [];
    } catch (error) {
      console.warn('[LiveSources] Failed to create source:', error);
      return [{ target, error }];
    }
  }
  // `add` catches its errors and returns them as entries, so `Promise.all` waits for every target.
  const failures = (await Promise.all(targets.map(add))).flat();
  // Skipped if no source was added.
  if (failures.length < targets.length) reloadDocumentsRepeatedly(projectId);
  return failures;
}
