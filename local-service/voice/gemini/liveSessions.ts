// The state of simulated Gemini Live calls.

import { randomUUID } from 'node:crypto';
import type { Fields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import { oncePerService } from '../../core/service';
import type { LiveScript } from '../liveScript';

export type LiveSession = {
  id: string;
  userId: string;
  /** The body of the request that started the session, for tests. */
  request: Fields;
  voice: string;
  /** Changes whenever the user selects other sources, so that older requests are refused. */
  scopeToken: string;
  /** The contexts and meetings that the call can search. */
  scope: { projectIds: string[]; meetingIds: string[] };
  isEnded: boolean;
  /**
   * What has arrived over the session's socket: how many audio messages (`sounds`) and pictures (`frames`), and the
   * app's texts (`notes`).
   */
  received: { isResumed: boolean; sounds: number; frames: number; notes: string[] };
  /** Set while the socket is open: `goAway` closes it after a warning, and `drop` at once. */
  faults?: Record<'goAway' | 'drop', () => void>;
};

/** When the app reconnects with its handle, the conversation continues. */
export type LiveConversation = { writeAnswer: ReturnType<LiveScript['begin']>; linesToHear: string[] };

/** Chosen by a test: the lines that count as the user's words, and how many setup messages get no response. */
type TestSetup = { linesToHear?: string[]; silentSetups: number };

export const liveSessions = oncePerService((service) => {
  const sessions = new Set<LiveSession>();
  const testSetups = new Map<string, TestSetup>();
  const sessionsOf = (userId: string) => [...sessions].filter((session) => session.userId === userId);

  service.onDeletedUser(({ id }) => {
    for (const session of sessionsOf(id)) sessions.delete(session);
    testSetups.delete(id);
  });

  return {
    sessionsOf,
    /** Sessions that have no socket yet. A token opens only one. */
    sessionsByToken: new Map<string, LiveSession>(),
    /** By the user's id followed by the app's handle for resuming. */
    conversations: new Map<string, LiveConversation>(),

    startSession(values: Pick<LiveSession, 'userId' | 'request' | 'voice' | 'scope'>) {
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
      const session = sessionsOf(userId).find(({ id }) => id === sessionId);
      if (!session) throw new ServiceError(404, 'SESSION_NOT_FOUND', 'There is no such session');
      return session;
    },

    testSetupOf(userId: string) {
      const testSetup = testSetups.get(userId) ?? { silentSetups: 0 };
      testSetups.set(userId, testSetup);
      return testSetup;
    },
  };
});
