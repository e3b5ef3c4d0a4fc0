import { digest } from '../textDigest';
import type { CanvasSnapshotRequest } from './canvasDrafts';
import type { CanvasTab } from './canvasTabs';

/** Two versions for one reason are at least so far apart. */
const GAP_MS = 5000;

/** What has still to become a version on the service: texts that were replaced, and the draft as it is next saved. */
export function createPendingVersions() {
  let replaced: CanvasTab[] = [];
  let wish: CanvasSnapshotRequest | undefined;
  const times = new Map<string, number>();
  /** The digests of texts that are versions already. */
  const made = new Set<string>();

  return {
    replaced: () => replaced,
    keep(tabs: CanvasTab[]) {
      replaced = [...replaced, ...tabs.filter(({ code }) => !made.has(digest(code)))];
    },
    noteMade(code: string, tab?: CanvasTab) {
      made.add(digest(code));
      replaced = replaced.filter((other) => other !== tab);
    },

    /** Asks for a version of the draft. The last wish before a save counts. */
    ask(request: CanvasSnapshotRequest) {
      wish = request;
    },
    /** After a save that came to nothing: unless there is a later wish. */
    askAgain(request?: CanvasSnapshotRequest) {
      wish ??= request;
    },
    takeWish() {
      const request = wish;
      wish = undefined;
      if (!request || Date.now() - (times.get(request.reason) ?? 0) < GAP_MS) return;
      times.set(request.reason, Date.now());
      return request;
    },
  };
}
