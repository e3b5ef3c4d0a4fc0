/** The progress of a reply's plan. */
export type PlanRunStateEvent = {
  chatId: string | null;
  messageId: string;
  status: 'idle' | 'running' | 'paused' | 'completed' | 'failed';
  planGoal: string | null;
  stepProgress: { completed: number; total: number } & Record<
    | 'currentStepTitle'
    | 'lastCompletedStepTitle'
    | 'failedStepTitle'
    | 'needsInputStepTitle'
    | 'needsInputQuestion',
    string | null
  >;
};

/** Work that a voice call has started in a chat. `isByUser` is true if the user has asked to see it. */
export type VoiceWorkHandoff = { chatId: string | null; isByUser: boolean };

/**
 * Deleted replies of a chat, or the whole chat if there are no `messageIds`. `keep` receives the unsent text on their
 * cards.
 */
export type DeletedReplies = { chatId: string; messageIds?: string[]; keep?: (text: string) => void };

/** Events between features, with the data for their listeners. */
type AppEvents = {
  'profile-updated': [];
  'enterprise-sso-required': [];
  'enterprise-policy-changed': [];
  'plan-run-state-changed': [PlanRunStateEvent];
  'replies-deleted': [DeletedReplies];
  'gemini-live-plan-run-started': [VoiceWorkHandoff];
};

export type AppEvent = keyof AppEvents;

type Listener<Event extends AppEvent> = (...data: AppEvents[Event]) => void;

const listeners = new Map<AppEvent, Set<unknown>>();

export function onAppEvent<Event extends AppEvent>(event: Event, listener: Listener<Event>): () => void {
  const registered = listeners.get(event) ?? new Set();
  listeners.set(event, registered.add(listener));
  return () => registered.delete(listener);
}

export function emitAppEvent<Event extends AppEvent>(event: Event, ...data: AppEvents[Event]) {
  for (const listener of [...(listeners.get(event) ?? [])]) (listener as Listener<Event>)(...data);
}
