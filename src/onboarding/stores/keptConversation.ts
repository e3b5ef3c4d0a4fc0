/*
 * Saves an unfinished conversation on the device and restores it at a later start.
 * `keepConversation` watches the state and the suggested apps, and writes both as one record after
 * a short pause, or sooner when the app leaves the foreground or the watching ends.
 * `readKeptConversation` treats that record as unknown data and rebuilds each field with a
 * fallback.
 */
import type { Store } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { keptRecords } from '@/services/kept';
import { asAnyText, asOneOf, asRecord, asRecords, asText } from '@/services/parse';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watch } from '@/services/watchStores';
import {
  CONNECTION_RESULTS,
  isOnboardingConnectableApp,
  type OnboardingConnection,
} from '../data/connectableApps';
import { newMessage, typedTranscript } from '../data/conversation';
import { hasConversation, type OnboardingState } from './onboardingState';

export type KeptConversation = Pick<
  OnboardingState,
  'phase' | 'sessionId' | 'languageCode' | 'firstName' | 'messages' | 'draft' | 'unbuilt'
> & { apps: OnboardingConnection[] };

const SAVE_PAUSE_MS = 300;

const records = keptRecords('marrowtide:onboarding:conversation:', { days: 1 });
/** The signed-in user's. */
const record = () => records.at('v1');

/** Keeps what the user has said beyond a restart of the app, until a workspace is made of it. */
export function keepConversation(
  state: Store<OnboardingState>,
  suggested: Store<OnboardingConnection[]>,
): Stop {
  // Looked up once and used by every later save, whereas reading and forgetting look it up anew.
  const own = record();
  const save = debounce(() => {
    // The snapshot is taken when the save runs, not when it is scheduled, so a burst of changes
    // ends in one write of the newest state.
    const now = state.snapshot();
    const { phase, sessionId, languageCode, firstName, messages, draft, unbuilt } = now;
    const said = { phase, sessionId, languageCode, firstName, messages, draft, unbuilt };
    const kept: KeptConversation = { ...said, apps: suggested.snapshot() };
    void (hasConversation(now) ? own.write(kept) : own.remove());
  }, SAVE_PAUSE_MS);
  return stopAll([
    watch([state, suggested], save),
    onForegroundChange((isActive) => isActive || save.flush()),
    save.flush,
  ]);
}

/**
 * Stop `keepConversation` before calling this: a save that runs afterwards writes the record again
 * if the state still holds a conversation.
 */
export const forgetConversation = () => record().remove();

/**
 * Resolves to null without a record or a language. Other phases than "generating" and "error" come
 * back as "typing", so a record saved during "voice" reopens for typing. An app whose status isn't
 * a final result is offered again as "suggested".
 */
export async function readKeptConversation(): Promise<KeptConversation | null> {
  const stored = await record().read();
  const languageCode = asText(stored?.languageCode);
  if (!stored || !languageCode) return null;
  const { transcript, phase } = asRecord(stored.unbuilt);
  return {
    phase: asOneOf(['generating', 'error'], stored.phase) ?? 'typing',
    languageCode,
    sessionId: asText(stored.sessionId),
    firstName: asAnyText(stored.firstName) ?? null,
    messages: readMessages(stored.messages),
    draft: asAnyText(stored.draft) ?? '',
    unbuilt: transcript
      ? {
          transcript: typedTranscript(readMessages(transcript)),
          phase: phase === 'voice' ? 'voice' : 'typing',
        }
      : null,
    // Each gets a new sign-in page when it is connected.
    apps: asRecords(stored.apps, ({ app, status, reason }) => ({
      app: asText(app) ?? '',
      status: asOneOf(CONNECTION_RESULTS, status) ?? ('suggested' as const),
      reason: asAnyText(reason),
    })).filter(({ app }) => isOnboardingConnectableApp(app)),
  };
}

/**
 * Any role other than "user" counts as the assistant's, and missing content becomes an empty text.
 */
const readMessages = (messages: unknown) =>
  asRecords(messages, ({ role, content }) =>
    newMessage(role === 'user' ? 'user' : 'assistant', asAnyText(content) ?? ''),
  );
