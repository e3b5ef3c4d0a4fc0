/** How far the run of a reply's plan has come. */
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

/** `isAsked`: the user wants to see it, and not only a task that begins. */
export type VoiceWorkHandoff = { chatId: string | null; isAsked: boolean };

/** `keep` takes what the user was writing in them. Without `messageIds`, their whole chat has gone. */
export type GoneReplies = { chatId: string; messageIds?: string[]; keep?: (words: string) => void };

/** What one part of the app announces to all others, and the data that comes along. */
type AppEvents = {
  'profile-updated': [];
  'enterprise-sso-required': [];
  'enterprise-policy-changed': [];
  'plan-run-state-changed': [PlanRunStateEvent];
  'replies-gone': [GoneReplies];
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
