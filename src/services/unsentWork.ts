/**
 * Knows the user's work that the service doesn't have yet: what would be lost if the app ended now, and what waits on
 * the device.
 */

import { useEffect, useId } from 'react';
import { createStore } from './createStore';
import { askBeforeUnload } from './device/navigation/pageHold';
import { onUserChange, signedInUserId } from './session/userChange';

export type UnsentKind =
  'call' | 'canvas' | 'dictation' | 'form' | 'message' | 'plan' | 'recording' | 'upload';

export type UnsentWork = {
  kind: UnsentKind;
  owner: string | null;
  /**
   * "inMemory" work is lost when the app ends. The device stores all other work: the app is still "sending" it, or it
   * is "waiting" for its user.
   */
  state: 'inMemory' | 'sending' | 'waiting';
};

const worksBySource = new Map<string, UnsentWork[]>();
const works = createStore<UnsentWork[]>([]);

/** Replaces all unsent work of a source. Pass an empty list once the service has everything. */
export function reportUnsentWork(source: string, allWork: UnsentWork[]) {
  if (allWork.length > 0) worksBySource.set(source, allWork);
  else if (!worksBySource.delete(source)) return;
  works.set([...worksBySource.values()].flat());
}

export const unsentWorkOfUser = (userId = signedInUserId()) =>
  works.snapshot().filter(({ owner }) => owner === userId);

/**
 * Work that would be lost if the app or its page closed now. Stored work counts while it is being sent for the
 * signed-in user, because a browser's private window deletes it. Work that waits for its user doesn't count, as it may
 * wait for weeks.
 */
export const endangeredWork = () =>
  works
    .snapshot()
    .filter(
      ({ owner, state }) => state === 'inMemory' || (state === 'sending' && owner === signedInUserId()),
    );

export function onEndangeredChange(listener: () => void) {
  works.subscribe(listener);
  onUserChange(listener);
}

onEndangeredChange(() => askBeforeUnload(endangeredWork().length > 0));

let lastUpload = 0;

/** Counts an upload as unsent work until it ends. Pass "sending" if the device has stored the file. */
export function trackUpload<Result>(
  upload: Promise<Result>,
  state: UnsentWork['state'] = 'inMemory',
): Promise<Result> {
  const source = `upload ${++lastUpload}`;
  reportUnsentWork(source, [{ kind: 'upload', owner: signedInUserId(), state }]);
  return upload.finally(() => reportUnsentWork(source, []));
}

/**
 * Counts the component's unsaved content as unsent work while it is mounted. Returns a function that ends this at once,
 * for when the user leaves the page on purpose.
 */
export function useUnsentWork(kind: UnsentKind, hasUnsaved: boolean) {
  const source = useId();
  useEffect(() => {
    if (!hasUnsaved) return;
    reportUnsentWork(source, [{ kind, owner: signedInUserId(), state: 'inMemory' }]);
    return () => reportUnsentWork(source, []);
  }, [source, kind, hasUnsaved]);
  return () => reportUnsentWork(source, []);
}
