import { randomUUID } from 'node:crypto';
import { EventEmitter, once } from 'node:events';
import { setTimeout as wait } from 'node:timers/promises';
import type { Fields } from '../core/read';
import { now } from '../core/time';

/** One event of a turn, in the form in which the app reads it. */
export type Frame = Fields & { type: string };

/** How a run ended, and what it tells last. */
export type Ending = { status: 'completed' | 'failed' | 'timeout' | 'cancelled'; frame: Frame };

import type { SkillTexts } from '../records/skills';

export type Turn = {
  userId: string;
  chatId: string;
  /** The reply's id. */
  messageId: string;
  /** What the user wrote. */
  message: string;
  attachments: string[];
  /** What the app sent along of the canvas. */
  openDocument: OpenDocument | null;
  model: string;
  isAgent: boolean;
  /** 1 is the pace of a real model, 0 takes no time at all. */
  pace: number;
  /** The tools whose next call goes on until somebody says that it may end. */
  lingersAt: Set<string>;
  /** Keeps a file for the user and tells its address. */
  keepFile(name: string, mimeType: string, bytes: Buffer, link?: FileLink): Promise<string>;
  /** Keeps files as one project, and tells where all of it can be had as an archive. */
  keepProject(archive: ProjectPart, files: ProjectPart[]): string;
  /** Keeps what the user wrote while the turn was running. */
  keepFollowUp(id: string, content: string): void;
  /** Keeps a skill for the user to decide on. */
  keepSkillDraft(draft: SkillTexts): void;
  /** Where the user connects an app; none for one that is connected. */
  connectLink(slug: string): string | null;
};

export type OpenDocument = { type: string; title: string; code: string };

export type ProjectPart = { name: string; mimeType: string; bytes: Buffer };

/** Opens the file for long, opens it no longer, or opens it only for who is signed in. */
export type FileLink = 'signed' | 'expired' | 'protected';

export type Run = ReturnType<typeof createRun>;

const KEEP_ALIVE_MS = 5000;

/** The assistant at work on one turn. It needs nobody who listens: everything it tells can be read later, too. */
export function createRun(turn: Turn) {
  const frames: Frame[] = [];
  const changes = new EventEmitter().setMaxListeners(0);
  const cancelling = new AbortController();
  const awaited = new Map<string, (answer: Fields) => void>();
  const followUps: { id: string; content: string }[] = [];
  const steeredBy = new Set<string>();
  /** The user may stop the run between two steps of its plan, to change the rest. */
  let hold: 'impossible' | 'possible' | 'wanted' = 'impossible';
  const cuts: { isPolite: boolean }[] = [];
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
    /** What the stored reply carries beside its text. */
    metadata: {} as Fields & { deliverables?: Fields[] },

    send,
    get status() {
      return ending?.status ?? 'running';
    },
    end(how: Ending) {
      ending = how;
      send(how.frame);
    },

    cancel: () => cancelling.abort(),
    get isCancelled() {
      return cancelling.signal.aborted;
    },
    throwIfCancelled: () => cancelling.signal.throwIfAborted(),

    /** Fails at once when the run is cancelled. */
    wait: (ms: number) => wait(ms, undefined, { signal: cancelling.signal, ref: false }),

    /** What the user answers to the question of that name, or null when the time is over. */
    async answerTo(name: string, ms = 30 * 60_000): Promise<Fields | null> {
      const answered = new Promise<Fields>((resolve) => awaited.set(name, resolve));
      try {
        return await Promise.race([answered, run.wait(ms).then(() => null)]);
      } finally {
        awaited.delete(name);
      }
    },
    /** False when nobody waits for it, or no longer. */
    answer(name: string, answer: Fields) {
      awaited.get(name)?.(answer);
      return awaited.delete(name);
    },

    /** Takes a message that the user wrote meanwhile. One that is sent again counts once. */
    steer(id: string, content: string) {
      if (!steeredBy.has(id)) followUps.push({ id, content });
      steeredBy.add(id);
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

    /** Breaks the connection of everybody who listens now, or ends it as if all had been said. */
    cutConnections(isPolite = false) {
      cuts.push({ isPolite });
      changes.emit('change');
    },

    /** Everything from the given event on, as it happens. */
    async *follow(write: (frame: Frame, id: number) => string, from = 1) {
      const cutsBefore = cuts.length;
      for (let position = from - 1; ; ) {
        const news = frames.slice(position);
        const cut = cuts[cutsBefore];
        if (cut?.isPolite) return;
        if (cut) throw new Error('The connection was to break here');
        if (news.length > 0) {
          yield news.map((frame, index) => write(frame, position + index + 1)).join('');
          position += news.length;
        } else if (ending) {
          return;
        } else {
          const signal = AbortSignal.timeout(KEEP_ALIVE_MS);
          const isNews = await once(changes, 'change', { signal }).then(
            () => true,
            () => false,
          );
          if (!isNews) yield ': still here\n\n';
        }
      }
    },
  };
  return run;
}
