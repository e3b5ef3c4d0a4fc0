import { DEFAULT_ONBOARDING_LANGUAGE } from '@/i18n/languageCatalogue';
import { createStore } from '@/services/createStore';
import { hasUserWritten, type OnboardingChatMessage, type TranscriptLine } from '../data/conversation';
import type { WorkspaceReveal } from '../data/reveal';
import { getScreenTexts, type ScreenTexts } from '../data/screenTexts';

export type OnboardingPhase = 'loading' | 'language' | 'voice' | 'typing' | 'generating' | 'reveal' | 'error';

/** Of which a workspace is being made, or couldn't be. */
export type UnbuiltConversation = {
  transcript: TranscriptLine[];
  /** Where it was held. */
  phase: OnboardingPhase;
  /** The app has ended meanwhile, and doesn't know what became of its request. */
  resumedAt?: number;
};

export type OnboardingState = {
  phase: OnboardingPhase;
  languageCode: string;
  texts: ScreenTexts;
  firstName: string | null;
  sessionId: string | null;
  messages: OnboardingChatMessage[];
  /** What stands in the composer. */
  draft: string;
  /** The assistant's, to all of the messages. */
  reply: 'none' | 'awaited' | 'failed';
  unbuilt: UnbuiltConversation | null;
  reveal: WorkspaceReveal | null;
  hasConnectionError: boolean;
};

/** The user has said something, and has no workspace yet. */
export const hasConversation = ({ phase, messages, draft, unbuilt }: OnboardingState) =>
  unbuilt !== null || (phase === 'typing' && (hasUserWritten(messages) || draft !== ''));

export const createOnboardingState = () =>
  createStore<OnboardingState>({
    phase: 'loading',
    languageCode: DEFAULT_ONBOARDING_LANGUAGE.code,
    texts: getScreenTexts(DEFAULT_ONBOARDING_LANGUAGE.code),
    firstName: null,
    sessionId: null,
    messages: [],
    draft: '',
    reply: 'none',
    unbuilt: null,
    reveal: null,
    hasConnectionError: false,
  });
