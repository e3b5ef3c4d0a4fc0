import type { Store } from '@/services/createStore';
import { keptRecords } from '@/services/kept';
import { asAnyText, asOneOf, asRecord, asRecords, asText } from '@/services/parse';
import { type Stop, watch } from '@/services/watchStores';
import { newMessage, typedTranscript } from '../data/conversation';
import { hasConversation, type OnboardingState } from './onboardingState';

export type KeptConversation = Pick<
  OnboardingState,
  'phase' | 'sessionId' | 'languageCode' | 'firstName' | 'messages' | 'draft' | 'unbuilt'
>;

const records = keptRecords('marrowtide:onboarding:conversation:', { days: 1 });
/** The signed-in user's. */
const record = () => records.at('v1');

/** Keeps what the user has said beyond a restart of the app, until a workspace is made of it. */
export function keepConversation(state: Store<OnboardingState>): Stop {
  const own = record();
  return watch([state], () => {
    const now = state.snapshot();
    const { phase, sessionId, languageCode, firstName, messages, draft, unbuilt } = now;
    const kept: KeptConversation = { phase, sessionId, languageCode, firstName, messages, draft, unbuilt };
    void (hasConversation(now) ? own.write(kept) : own.remove());
  });
}

export const forgetConversation = () => record().remove();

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
  };
}

const readMessages = (messages: unknown) =>
  asRecords(messages, ({ role, content }) =>
    newMessage(role === 'user' ? 'user' : 'assistant', asAnyText(content) ?? ''),
  );
