import type { ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { keptRecords } from '@/services/kept';
import { asAnyText, asOneOf, asRecord, asRecords, asText } from '@/services/parse';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { CONNECTION_RESULTS, isOnboardingConnectableApp } from './connectableApps';
import { type Conversation, type Due, isUnderWay, newConversation, newMessage } from './conversation';
import { readStoredReveal, removeStoredReveal, storeReveal } from './storedReveal';

const SAVE_PAUSE_MS = 300;

const records = keptRecords('marrowtide:onboarding:conversation:', { days: 1 });
/** The signed-in user's. */
const record = () => records.at(`v2:${signedInUserId()}`);

/** What the device has of the signed-in user's conversation. */
export async function readConversation(): Promise<Conversation | null> {
  const [ready, underWay] = await Promise.all([readStoredReveal(), record().read()]);
  if (!ready) return underWay && readUnderWay(underWay);
  const { sessionId, firstName, languageCode, reveal, createdAt } = ready;
  const due = { is: 'look', workspace: reveal, madeAt: createdAt } as const;
  return { ...newConversation(), sessionId, firstName, languageCode, due };
}

/** A workspace is being made, or is ready and wasn't opened yet. */
export async function isWorkspaceAwaited() {
  const due = (await readConversation())?.due.is;
  return due === 'workspace' || due === 'look';
}

export const forgetConversation = () => Promise.all([removeStoredReveal(), record().remove()]);

/** Keeps it beyond a restart of the app, from the next change on. */
export function keepConversation(conversation: ReadOnlyStore<Conversation>): Stop {
  const own = record();
  /** Otherwise what the device has is another tab's, and stays. */
  let isOwn = isUnderWay(conversation.snapshot());

  async function store() {
    const now = conversation.snapshot();
    isOwn ||= isUnderWay(now);
    if (now.due.is === 'look') await storeReady(now, now.due);
    // Only then: one of the two is always there.
    if (isUnderWay(now)) await own.write(now);
    else if (isOwn) await own.remove();
  }

  const save = debounce(() => void store(), SAVE_PAUSE_MS);
  return stopAll([
    conversation.subscribe(() => save()),
    // Whoever doesn't know that a workspace was asked for would ask for a second.
    watchValue([conversation], () => conversation.snapshot().due, save.flush),
    onForegroundChange((isActive) => isActive || save.flush()),
    save.flush,
  ]);
}

async function storeReady(
  { sessionId, firstName, languageCode, apps }: Conversation,
  { workspace, madeAt }: Extract<Due, { is: 'look' }>,
) {
  const connections = workspace.connections.map((one) => {
    const isConnected = apps.some(({ app, status }) => app === one.app && status === 'connected');
    return isConnected ? { ...one, status: 'connected' } : one;
  });
  if (sessionId)
    await storeReveal({
      sessionId,
      firstName,
      languageCode,
      createdAt: madeAt,
      reveal: { ...workspace, connections },
    });
}

function readUnderWay(stored: Record<string, unknown>): Conversation {
  const { is, isAsked } = asRecord(stored.due);
  return {
    ...newConversation(),
    languageCode: asText(stored.languageCode) ?? newConversation().languageCode,
    sessionId: asText(stored.sessionId),
    firstName: asAnyText(stored.firstName) ?? null,
    heldBy: stored.heldBy === 'voice' ? 'voice' : 'typing',
    messages: asRecords(stored.messages, ({ role, content, call }) => ({
      ...newMessage(role === 'user' ? 'user' : 'assistant', asAnyText(content) ?? ''),
      call: asText(call) ?? undefined,
    })),
    draft: asAnyText(stored.draft) ?? '',
    // Each gets a new sign-in page when it is connected.
    apps: asRecords(stored.apps, ({ app, status, reason }) => ({
      app: asText(app) ?? '',
      status: asOneOf(CONNECTION_RESULTS, status) ?? ('suggested' as const),
      reason: asAnyText(reason),
    })).filter(({ app }) => isOnboardingConnectableApp(app)),
    due: is === 'workspace' ? { is, isAsked: isAsked === true } : { is: is === 'reply' ? is : 'words' },
  };
}
