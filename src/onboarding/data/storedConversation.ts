// Stores the conversation of the onboarding on the device, so that it continues after a restart. `due` is its next
// step: the user's words → a reply → … → the service makes a workspace → the app reveals it.

import type { ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { deviceRecords } from '@/services/deviceRecords';
import { asAnyText, asOneOf, asRecord, asRecords, asText } from '@/services/parse';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { CONNECTION_RESULTS, isOnboardingConnectableApp } from './connectableApps';
import { type Conversation, type Due, isUnfinished, newConversation, newMessage } from './conversation';
import { readStoredReveal, removeStoredReveal, storeReveal } from './storedReveal';

const SAVE_PAUSE_MS = 300;

/** The record of an unfinished conversation. Once it has led to a workspace, storedReveal.ts stores that instead. */
const records = deviceRecords('marrowtide:onboarding:conversation:', { days: 1 });
const record = () => records.at(`v2:${signedInUserId()}`);

export async function readConversation(): Promise<Conversation | null> {
  const [finished, unfinished] = await Promise.all([readStoredReveal(), record().read()]);
  if (!finished) return unfinished && readUnfinished(unfinished);
  const { sessionId, firstName, languageCode, reveal, createdAt } = finished;
  const due = { is: 'reveal', workspace: reveal, madeAt: createdAt } as const;
  return { ...newConversation(), sessionId, firstName, languageCode, due };
}

/** Whether the user is still waiting for a workspace, or hasn't opened it yet. */
export async function isWorkspaceAwaited() {
  const due = (await readConversation())?.due.is;
  return due === 'workspace' || due === 'reveal';
}

export const removeConversation = () => Promise.all([removeStoredReveal(), record().remove()]);

export function storeConversation(conversation: ReadOnlyStore<Conversation>): Stop {
  const stored = record();
  /** If this tab has had no conversation, the stored one is another tab's, and must stay. */
  let hasConversation = isUnfinished(conversation.snapshot());

  async function store() {
    const current = conversation.snapshot();
    hasConversation ||= isUnfinished(current);
    if (current.due.is === 'reveal') await storeWorkspace(current, current.due);
    // Runs after `storeWorkspace`, so that one of the two records always exists.
    if (isUnfinished(current)) await stored.write(current);
    else if (hasConversation) await stored.remove();
  }

  const save = debounce(() => void store(), SAVE_PAUSE_MS);
  return stopAll([
    conversation.subscribe(() => save()),
    // Stores a change of `due` at once: after a restart, the app must not request a second workspace.
    watchValue([conversation], () => conversation.snapshot().due, save.flush),
    onForegroundChange((isActive) => isActive || save.flush()),
    // Runs when storing ends.
    save.flush,
  ]);
}

async function storeWorkspace(
  { sessionId, firstName, languageCode, apps }: Conversation,
  { workspace, madeAt }: Extract<Due, { is: 'reveal' }>,
) {
  const connections = workspace.connections.map((connection) => {
    const isConnected = apps.some(({ app, status }) => app === connection.app && status === 'connected');
    return isConnected ? { ...connection, status: 'connected' } : connection;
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

function readUnfinished(stored: Record<string, unknown>): Conversation {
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
    // Leaves out the address of the sign-in page, as the user gets a new one.
    apps: asRecords(stored.apps, ({ app, status, reason }) => ({
      app: asText(app) ?? '',
      status: asOneOf(CONNECTION_RESULTS, status) ?? ('suggested' as const),
      reason: asAnyText(reason),
    })).filter(({ app }) => isOnboardingConnectableApp(app)),
    due: is === 'workspace' ? { is, isAsked: isAsked === true } : { is: is === 'reply' ? is : 'words' },
  };
}
