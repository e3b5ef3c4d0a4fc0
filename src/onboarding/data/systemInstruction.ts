/*
 * Writes the instruction that tells the voice model how to lead the onboarding call. The opening
 * depends on whether there are earlier messages: without any it is the usual greeting, otherwise a
 * recap from which the model continues. The rest is the same for both. The tool names in the text
 * must match those declared in onboardingTools.ts, or the model is told to call functions it
 * doesn't have.
 */
import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { shorten } from '@/services/shorten';
import { buildWebVoiceOpeningInstruction } from '../copy/openers';
import type { TranscriptLine } from './conversation';

export type Interviewee = {
  firstName: string | null;
  languageCode: string;
  /** Messages that were typed, or spoken in an earlier call. */
  messages?: TranscriptLine[];
};

/**
 * Counts from the end: of 45 messages, the first 5 are left out.
 */
const MAX_MESSAGES = 40;
const MAX_MESSAGE_LENGTH = 1000;

/** Returns the instruction for a call that continues an interrupted conversation. */
function continueFrom(messages: TranscriptLine[], language: string) {
  // Line breaks within a message become spaces, so that each message fills exactly one line and
  // its text can't pass for another speaker's line.
  const lines = messages
    .slice(-MAX_MESSAGES)
    .map(
      ({ role, content }) =>
        `${role === 'user' ? 'User' : 'You'}: ${shorten(content, MAX_MESSAGE_LENGTH).replace(/\s+/g, ' ')}`,
    );
  return `You have talked before, and were interrupted. Welcome them back in a few words, spoken naturally in ${language}, and go on from there without asking anything twice. So far:
${lines.join('\n')}`;
}

export function buildIosOnboardingSystemInstruction({ firstName, languageCode, messages = [] }: Interviewee) {
  const { englishName, personaGuidance } = getOnboardingLanguage(languageCode);
  return `You are Marrowtide, welcoming a new user in a voice conversation of about two minutes. Speak ${englishName}. ${personaGuidance}

## Opening
${messages.length > 0 ? continueFrom(messages, englishName) : buildWebVoiceOpeningInstruction(languageCode, firstName)}

## Interview
Learn what the user does, which apps hold their work, what they do again and again, and what would help first. Ask one short question at a time, and no more than five in all. Never read out tool names or links.

## Tools
- capture_profile: silently, as soon as you know their role, and again with each new detail.
- suggest_connection: at once when they name a supported app. Tell them to tap Connect, and go on without waiting.
- mark_connection_result: only when they tell you themselves how a sign-in went.
- generate_artifacts: sum up what you heard and ask whether to build their workspace. Call it once they agree, and say one short closing line.
- end_discovery: only when they want to leave without a workspace.`;
}
