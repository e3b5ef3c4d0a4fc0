// The simulated assistant's work on the reply to a message: a "run". It continues when no client is connected, and
// stores its events for later.

import { randomUUID } from 'node:crypto';
import { EventEmitter, once } from 'node:events';
import { setTimeout as wait } from 'node:timers/promises';
import type { Fields } from '../core/read';
import { now } from '../core/time';
import type { SkillTexts } from '../records/skills';

/** An event that the app receives. */
export type Frame = Fields & { type: string };

/** How a run ended, and its last event. */
export type Ending = { status: 'completed' | 'failed' | 'timeout' | 'cancelled'; frame: Frame };

export type Turn = {
  userId: string;
  chatId: string;
  replyId: string;
  /** What the user typed, without the app's additions. */
  message: string;
  attachments: string[];
  openDocument: OpenDocument | null;
  model: string;
  isAgent: boolean;
  /** A factor for all pauses: 1 is the speed of a real model. */
  pace: number;
  /** The next call of these tools waits for a test's `POST /local/go-on`. */
  lingersAt: Set<string>;
  storeFile(name: string, mimeType: string, bytes: Buffer, link?: FileLink): Promise<string>;
  /** Returns the link to the archive. */
  storeProject(archive: ProjectPart, files: ProjectPart[]): string;
  /** Stores a message that the user sent while the turn was running. */
  storeFollowUp(id: string, content: string): void;
  storeSkillDraft(draft: SkillTexts): void;
  /** Returns the page on which the user connects an app, or null if the app is connected. */
  connectLink(slug: string): string | null;
};

export type OpenDocument = { type: string; title: string; code: string };

export type ProjectPart = { name: string; mimeType: string; bytes: Buffer };

/** A "protected" link works only with the user's session. */
export type FileLink = 'signed' | 'expired' | 'protected';

export type Run = ReturnType<typeof createRun>;

const KEEP_ALIVE_MS = 5000;

/** Status: `running` → `completed`, `failed`, `timeout` or `cancelled`. */
export function createRun(turn: Turn) {
  const frames: Frame[] = [];
  const changes = new EventEmitter().setMaxListeners(0);
  const cancellation = new AbortController();
  const pendingAnswers = new Map<string, (answer: Fields) => void>();
  const followUps: { id: string; content: string }[] = [];
  const followUpIds = new Set<string>();
  /**
   * "possible" while the user can put the run on hold to change its plan, and "wanted" after they have asked for that.
   */
  let hold: 'impossible' | 'possible' | 'wanted' = 'impossible';
  const connectionCuts: { endsCleanly: boolean }[] = [];
  let ending: Ending | null = null;

  const send = (frame: Frame) => {
    frames.push(frame);
    if (frame.type === 'text_delta') run.text += frame.content;
    changes.emit('change');
  };

  const run = {
    ...turn,
    id: randomUUID() as string,
    startedAt: now(),
    text: '',
    /** Stored with the reply's text. `deliverables` are the files that the run has delivered. */
    metadata: {} as Fields & { deliverables?: Fields[] },

    send,
    get status() {
      return ending?.status ?? 'running';
    },
    end(newEnding: Ending) {
      ending = newEnding;
      send(newEnding.frame);
    },

    cancel: () => cancellation.abort(),
    get isCancelled() {
      return cancellation.signal.aborted;
    },
    throwIfCancelled: () => cancellation.signal.throwIfAborted(),

    /** Throws as soon as the run is cancelled. */
    wait: (ms: number) => wait(ms, undefined, { signal: cancellation.signal, ref: false }),

    /** Returns null if no answer with this name arrives in time. */
    async waitForAnswer(name: string, ms = 30 * 60_000): Promise<Fields | null> {
      const answered = new Promise<Fields>((resolve) => pendingAnswers.set(name, resolve));
      try {
        return await Promise.race([answered, run.wait(ms).then(() => null)]);
      } finally {
        pendingAnswers.delete(name);
      }
    },
    /** Returns false if the run isn't waiting for this answer. */
    answer(name: string, answer: Fields) {
      pendingAnswers.get(name)?.(answer);
      return pendingAnswers.delete(name);
    },

    /** A repeated request adds the message only once. */
    addFollowUp(id: string, content: string) {
      if (!followUpIds.has(id)) followUps.push({ id, content });
      followUpIds.add(id);
      return true;
    },
    nextFollowUp: () => followUps.shift(),

    allowHold(isPossible: boolean) {
      hold = isPossible ? 'possible' : 'impossible';
    },
    requestHold() {
      if (hold === 'possible') hold = 'wanted';
      return hold === 'wanted';
    },
    get isHoldWanted() {
      return hold === 'wanted';
    },

    /** With `endsCleanly`, the streams end as if the turn were over. */
    cutConnections(endsCleanly = false) {
      connectionCuts.push({ endsCleanly });
      changes.emit('change');
    },

    /** Yields all events from this number on, including future ones. */
    async *follow(write: (frame: Frame, id: number) => string, from = 1) {
      // Only later cuts break this connection. The first of them will have this index.
      const earlierCutCount = connectionCuts.length;
      for (let position = from - 1; ; ) {
        const newFrames = frames.slice(position);
        const cut = connectionCuts[earlierCutCount];
        if (cut?.endsCleanly) return;
        if (cut) throw new Error('The connection was to break here');
        if (newFrames.length > 0) {
          yield newFrames.map((frame, index) => write(frame, position + index + 1)).join('');
          position += newFrames.length;
        } else if (ending) {
          return;
        } else {
          const signal = AbortSignal.timeout(KEEP_ALIVE_MS);
          const hasChanged = await once(changes, 'change', { signal }).then(
            () => true,
            () => false,
          );
          if (!hasChanged) yield ': still here\n\n';
        }
      }
    },
  };
  return run;
}
