import { DEFAULT_ONBOARDING_LANGUAGE } from '@/i18n/languageCatalogue';
import type { OnboardingConnection } from './connectableApps';
import type { WorkspaceReveal } from './reveal';

export type TranscriptLine = { role: 'user' | 'assistant'; content: string };
export type OnboardingChatMessage = TranscriptLine & {
  id: string;
  /** In which it was spoken. What is typed has none. */
  call?: string;
};

/** What comes next: the user's own words, a reply to them, a workspace made of it all, or a look at that workspace. */
export type Due =
  | { is: 'words' | 'reply' }
  /** `isAsked`: the service may be making it. */
  | { is: 'workspace'; isAsked: boolean }
  | { is: 'look'; workspace: WorkspaceReveal; madeAt: number };

/** What the user has told, typed or spoken, and what they get for it. It outlives the screen's phases, and the app. */
export type Conversation = {
  languageCode: string;
  firstName: string | null;
  sessionId: string | null;
  /** How it is held, and goes on. */
  heldBy: 'voice' | 'typing';
  messages: OnboardingChatMessage[];
  /** What stands in the composer. */
  draft: string;
  /** Those that it has suggested. */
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

/** The user has said something, and has no workspace yet. */
export const isUnderWay = ({ messages, draft, due }: Conversation) =>
  due.is === 'workspace' || (due.is !== 'look' && (hasUserSpoken(messages) || draft !== ''));

/** A call that the user has left unanswered makes room for the next. */
export const withoutUnansweredCalls = (messages: OnboardingChatMessage[]) =>
  messages.filter(({ call }) => !call || hasUserSpoken(messages.filter((other) => other.call === call)));

const uid = () => `m-${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 8).padEnd(6, '0')}`;

export const newMessage = (role: TranscriptLine['role'], content: string): OnboardingChatMessage => ({
  id: uid(),
  role,
  content,
});
