import { randomUUID } from 'node:crypto';
import type { Fields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import { perService } from '../../core/service';
import type { LiveScript } from '../liveScript';

export type LiveSession = {
  id: string;
  userId: string;
  /** What the app asked for. */
  request: Fields;
  voice: string;
  scopeToken: string;
  /** What its searches may draw on. */
  scope: { projectIds: string[]; meetingIds: string[] };
  isEnded: boolean;
  /** What came over its socket. */
  received: { isResumed: boolean; sounds: number; frames: number; notes: string[] };
  /** While its socket is open. */
  faults?: Record<'goAway' | 'drop', () => void>;
};

/** A conversation, which a handle takes from one socket to the next. */
export type LiveTalk = { answer: ReturnType<LiveScript['begin']>; toHear: string[] };

/** What was arranged for a user's calls. */
type Arrangement = { toHear?: string[]; silentSetups: number };

export const liveSessions = perService((service) => {
  const sessions = new Set<LiveSession>();
  const arrangements = new Map<string, Arrangement>();
  const of = (userId: string) => [...sessions].filter((session) => session.userId === userId);

  service.onDeletedUser(({ id }) => {
    for (const session of of(id)) sessions.delete(session);
    arrangements.delete(id);
  });

  return {
    of,
    /** By their sockets' tokens, each of which opens one. */
    waiting: new Map<string, LiveSession>(),
    /** By the user's id and the handle. */
    talks: new Map<string, LiveTalk>(),

    open(values: Pick<LiveSession, 'userId' | 'request' | 'voice' | 'scope'>) {
      const received = { isResumed: false, sounds: 0, frames: 0, notes: [] };
      const session: LiveSession = {
        ...values,
        id: randomUUID(),
        scopeToken: randomUUID(),
        isEnded: false,
        received,
      };
      sessions.add(session);
      return session;
    },

    require(userId: string, sessionId: unknown) {
      const session = of(userId).find(({ id }) => id === sessionId);
      if (!session) throw new ServiceError(404, 'SESSION_NOT_FOUND', 'There is no such session');
      return session;
    },

    arrangementOf(userId: string) {
      const arrangement = arrangements.get(userId) ?? { silentSetups: 0 };
      arrangements.set(userId, arrangement);
      return arrangement;
    },
  };
});
