import { DEFAULT_ONBOARDING_LANGUAGE } from '@/i18n/languageCatalogue';
import type { OnboardingConnection } from './connectableApps';
import type { WorkspaceReveal } from './reveal';

export type TranscriptLine = { role: 'user' | 'assistant'; content: string };
export type OnboardingChatMessage = TranscriptLine & {
  id: string;
  /** Identifies the call in which the message was spoken. Undefined for typed messages. */
  call?: string;
};

/**
 * What happens next: the user says something ("words"), the assistant replies, the service makes a workspace, or the
 * app shows it ("reveal").
 */
export type Due =
  | { is: 'words' | 'reply' }
  /** `isAsked`: the workspace has been requested. */
  | { is: 'workspace'; isAsked: boolean }
  | { is: 'reveal'; workspace: WorkspaceReveal; madeAt: number };

/** What the user has typed or said. It survives a restart of the app. */
export type Conversation = {
  languageCode: string;
  firstName: string | null;
  sessionId: string | null;
  /** Whether the user last talked or typed. After an interruption, the conversation continues in the same way. */
  heldBy: 'voice' | 'typing';
  messages: OnboardingChatMessage[];
  draft: string;
  apps: OnboardingConnection[];
  due: Due;
};

export const newConversation = (): Conversation => ({
  languageCode: DEFAULT_ONBOARDING_LANGUAGE.code,
  firstName: null,
  sessionId: null,
  heldBy: 'typing',
  messages: [],
  draft: '',
  apps: [],
  due: { is: 'words' },
});

const hasUserSpoken = (messages: OnboardingChatMessage[]) => messages.some(({ role }) => role === 'user');

/** Whether the user has said or typed something, but has no workspace yet. */
export const isUnfinished = ({ messages, draft, due }: Conversation) =>
  due.is === 'workspace' || (due.is !== 'reveal' && (hasUserSpoken(messages) || draft !== ''));

/** Removes the messages of calls in which only the assistant spoke. */
export const withoutSilentCalls = (messages: OnboardingChatMessage[]) =>
  messages.filter(({ call }) => !call || hasUserSpoken(messages.filter((other) => other.call === call)));

const uid = () => `m-${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 8).padEnd(6, '0')}`;

export const newMessage = (role: TranscriptLine['role'], content: string): OnboardingChatMessage => ({
  id: uid(),
  role,
  content,
});
