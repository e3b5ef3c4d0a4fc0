/** What an activity is about. */
export type LiveActivityTarget = { chatId?: string; runId?: string; meetingId?: string };

type Traits = {
  priority: number;
  accentHex: string;
  staleSeconds: number;
  /** What keeps it current in the background: the app, alive through its audio, or the service's pushes. */
  backgrounding: 'audio' | 'push';
  deepLink?: (target: LiveActivityTarget) => string | undefined;
};

const toChat = ({ chatId }: LiveActivityTarget) => (chatId ? `marrowtide:///?chatId=${chatId}` : undefined);
const toMeeting = ({ meetingId }: LiveActivityTarget) =>
  meetingId ? `marrowtide:///meeting/${meetingId}` : undefined;

const pushed = { staleSeconds: 60, backgrounding: 'push' } as const;

const kinds = {
  voice: { priority: 100, accentHex: '#DE8254', staleSeconds: 90, backgrounding: 'audio' },
  recording: {
    priority: 80,
    accentHex: '#EF4444',
    staleSeconds: 30,
    backgrounding: 'audio',
    deepLink: toMeeting,
  },
  harness: { priority: 70, accentHex: '#DE8254', ...pushed, deepLink: toChat },
  aiResponding: { priority: 40, accentHex: '#6366F1', ...pushed, deepLink: toChat },
  research: { priority: 50, accentHex: '#0EA5E9', ...pushed, deepLink: toChat },
  mediaGen: { priority: 50, accentHex: '#A855F7', ...pushed },
  upload: { priority: 30, accentHex: '#64748B', ...pushed },
  agent: { priority: 50, accentHex: '#6366F1', ...pushed, deepLink: toChat },
} satisfies Record<string, Traits>;

export type ActivityKind = keyof typeof kinds;

export const ACTIVITY_REGISTRY: Record<ActivityKind, Traits> = kinds;

/** Beginning one of these shows nothing. */
export const PAUSED_KINDS: ReadonlySet<ActivityKind> = new Set([
  'harness',
  'aiResponding',
  'research',
  'mediaGen',
  'agent',
] as const);
