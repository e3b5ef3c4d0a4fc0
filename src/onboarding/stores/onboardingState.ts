import { DEFAULT_ONBOARDING_LANGUAGE } from '@/i18n/languageCatalogue';
import { createStore } from '@/services/createStore';
import type { OnboardingChatMessage, TranscriptLine } from '../data/conversation';
import type { WorkspaceReveal } from '../data/reveal';
import { getScreenTexts, type ScreenTexts } from '../data/screenTexts';

export type OnboardingPhase = 'loading' | 'language' | 'voice' | 'typing' | 'generating' | 'reveal' | 'error';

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
  /** A conversation of which no workspace could be made yet, and where it was held. */
  unbuilt: { transcript: TranscriptLine[]; phase: OnboardingPhase } | null;
  reveal: WorkspaceReveal | null;
  hasConnectionError: boolean;
};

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
