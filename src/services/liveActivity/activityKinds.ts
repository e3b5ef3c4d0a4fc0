/** The chat, run or meeting whose progress a live activity shows on the lock screen. */
export type LiveActivityTarget = { chatId?: string; runId?: string; meetingId?: string };

type Traits = {
  /** If there are too many activities, the one with the lowest priority ends. */
  priority: number;
  accentHex: string;
  /** Without an update for this long, the activity is shown as outdated. */
  staleSeconds: number;
  /**
   * In the background, the app updates the activity itself while it uses audio, or the service does by push messages.
   */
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
  // The harness writes the replies, using tools.
  harness: { priority: 70, accentHex: '#DE8254', ...pushed, deepLink: toChat },
  aiResponding: { priority: 40, accentHex: '#6366F1', ...pushed, deepLink: toChat },
  research: { priority: 50, accentHex: '#0EA5E9', ...pushed, deepLink: toChat },
  mediaGen: { priority: 50, accentHex: '#A855F7', ...pushed },
  upload: { priority: 30, accentHex: '#64748B', ...pushed },
  agent: { priority: 50, accentHex: '#6366F1', ...pushed, deepLink: toChat },
} satisfies Record<string, Traits>;

export type ActivityKind = keyof typeof kinds;

export const ACTIVITY_REGISTRY: Record<ActivityKind, Traits> = kinds;

/** Kinds that are switched off for now. */
export const PAUSED_KINDS: ReadonlySet<ActivityKind> = new Set([
  'harness',
  'aiResponding',
  'research',
  'mediaGen',
  'agent',
] as const);
