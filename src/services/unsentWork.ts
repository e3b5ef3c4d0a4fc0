import { useEffect, useId } from 'react';
import { createStore } from './createStore';
import { holdPage } from './device/navigation/pageHold';
import { onUserChange, signedInUserId } from './session/userChange';

export type UnsentKind =
  'call' | 'canvas' | 'dictation' | 'form' | 'message' | 'plan' | 'recording' | 'upload';

/** What a user has said, written or chosen, and the service doesn't have yet. */
export type UnsentWork = {
  kind: UnsentKind;
  owner: string | null;
  /**
   * "unkept" is gone with the app. The device keeps the rest: the app goes on "sending" it, or it is "waiting" for its
   * user.
   */
  state: 'unkept' | 'sending' | 'waiting';
};

/** By source. Whoever wants to know whether something is unsent asks here, and none of the sources. */
const told = new Map<string, UnsentWork[]>();
const works = createStore<UnsentWork[]>([]);

/** Each time tells all that the source holds. An empty list once the service has everything. */
export function tellUnsent(source: string, itsWorks: UnsentWork[]) {
  if (itsWorks.length > 0) told.set(source, itsWorks);
  else if (!told.delete(source)) return;
  works.set([...told.values()].flat());
}

export const unsentOfUser = (userId = signedInUserId()) =>
  works.snapshot().filter(({ owner }) => owner === userId);

/**
 * What the end of the app, or of its page, would lose or hold up: a private window takes along what the device keeps.
 * What waits for its user may do so for weeks, and holds up nothing.
 */
export const endangeredWork = () =>
  works
    .snapshot()
    .filter(({ owner, state }) => state === 'unkept' || (state === 'sending' && owner === signedInUserId()));

/** Calls back when that may have changed. */
export function onEndangeredChange(listener: () => void) {
  works.subscribe(listener);
  onUserChange(listener);
}

onEndangeredChange(() => holdPage(endangeredWork().length > 0));

let lastUpload = 0;

/** An upload goes on whichever screen is open, and is cut off with the app. The device may keep what it sends. */
export function whileUploading<Result>(
  upload: Promise<Result>,
  state: UnsentWork['state'] = 'unkept',
): Promise<Result> {
  const source = `upload ${++lastUpload}`;
  tellUnsent(source, [{ kind: 'upload', owner: signedInUserId(), state }]);
  return upload.finally(() => tellUnsent(source, []));
}

/**
 * Tells of what a component holds in memory, while it is mounted. Returns how to let go of it at once: a page that the
 * user leaves on purpose isn't to ask again.
 */
export function useUnsentWork(kind: UnsentKind, isHeld: boolean) {
  const source = useId();
  useEffect(() => {
    if (!isHeld) return;
    tellUnsent(source, [{ kind, owner: signedInUserId(), state: 'unkept' }]);
    return () => tellUnsent(source, []);
  }, [source, kind, isHeld]);
  return () => tellUnsent(source, []);
}
