/*
 * Puts together the instructions for personas, recipes and the spoken language, and turns a
 * recipe's options into session settings. The persona and recipe builders pass their blocks to
 * joinBlocks, which drops empty ones, so optional parts need no branches. The persona heading is
 * also the mark by which instructionHasLivePersona recognises a finished text.
 */
import { asFlag, asOneOf, asRecord, lookUp } from '@/services/parse';
import type { LiveSessionSettings } from './liveVoice';
import { THINKING_LEVELS } from './voiceCatalogue';

// Builds the system prompt for the voice model of a call.

const LIVE_PERSONA_INSTRUCTION_HEADING = '## Live Voice Persona';

const SPOKEN_DELIVERY = `## Spoken delivery
Apply the persona's requested accent, pronunciation, rhythm and intonation to the actual audio, from your first response and throughout the conversation. The prebuilt voice supplies only the base timbre and does not replace these delivery instructions. Do not merely describe the accent or substitute regional vocabulary for it. Keep the accent when answering questions and reporting tool results, and do not drift into the speaker's accent. A regional accent does not by itself select another language: Spanish-inflected English is still English.`;

/**
 * A locale that isn't listed goes into the prompt as it is: "fr" stays "fr".
 */
const LANGUAGE_NAMES = { en: 'English', hi: 'Hindi', ne: 'Nepali', bn: 'Bengali', ur: 'Urdu' };

/**
 * Takes falsy blocks so that callers can write `value && text`. 'A', null and 'B' give A and B
 * with one blank line between them.
 */
export const joinBlocks = (...blocks: (string | false | null | undefined)[]) =>
  blocks.filter(Boolean).join('\n\n');

export const personaLanguageHint = (language: string | null | undefined) => language?.trim() || null;

/**
 * A plain search for the heading, so it finds a persona anywhere in a longer instruction. Missing
 * text gives false.
 */
export const instructionHasLivePersona = (text: string | null | undefined) =>
  text?.includes(LIVE_PERSONA_INSTRUCTION_HEADING) ?? false;

export function buildLivePersonaInstruction(persona: {
  name: string;
  instructions: string;
  defaultLanguage?: string | null;
}) {
  // A blank language gives null, which drops the language block at the end.
  const language = personaLanguageHint(persona.defaultLanguage);
  return joinBlocks(
    `${LIVE_PERSONA_INSTRUCTION_HEADING}: ${persona.name}`,
    SPOKEN_DELIVERY,
    persona.instructions.trim(),
    'Stay in this persona as a communication style. Do not claim to be a real person, and do not imitate a private individual exactly.',
    language &&
      `## Language\nConduct this ENTIRE conversation in ${language}. Always speak and respond in ${language}, whatever language the user speaks. You may understand another language, but you still reply in ${language}. This OVERRIDES any general rule about detecting or mirroring the user's language. Do not switch languages, and do not ask the user to switch.`,
  );
}

/** Names the language to speak if no other instruction does. */
export const buildLiveVoiceLanguageFallback = (locale: string) =>
  `The user's interface language is ${lookUp(LANGUAGE_NAMES, locale) ?? locale}. Use it as the initial spoken-language fallback only when the persona and session instructions do not specify an output language. Explicit persona or session language instructions take precedence over the interface language. Honour the user's explicit requests to change language. The interface language never overrides the persona's requested accent, pronunciation, rhythm or intonation.`;

/**
 * The text promises that the user's first message holds the recipe's prompt, so whoever uses this
 * instruction has to send that prompt first.
 */
export function buildRecipeLiveSystemInstruction({
  recipe,
}: {
  recipe: { title: string; description?: string | null };
}) {
  const summary = recipe.description?.trim();
  return joinBlocks(
    `## Active Recipe\nYou are running the Marrowtide recipe "${recipe.title}".`,
    summary && `Recipe summary: ${summary}`,
    "The user's first message in this live voice session will contain the resolved recipe prompt.\nTreat that first user message as the active task context unless the user explicitly changes direction.",
  );
}

/** Recipes store a switch either as a boolean or as a record with `enabled`. */
const isOn = (option: unknown) => asFlag(option, asFlag(asRecord(option).enabled));

/**
 * Returns only what the recipe states. An option that is off gives a value, such as searchEnabled:
 * false, but one that is null or missing gives no key at all.
 */
export function buildRecipeLiveConnectOverrides({
  recipeOptions,
  systemInstruction,
}: {
  recipeOptions?: { reasoning?: unknown; webSearch?: unknown } | null;
  systemInstruction?: string;
}) {
  // The defaults replace only undefined. With null as the default, one check below covers both
  // missing and null options.
  const { reasoning = null, webSearch = null } = recipeOptions ?? {};
  const overrides: Partial<LiveSessionSettings> = {};
  if (systemInstruction) overrides.systemInstruction = systemInstruction;
  // { enabled: true, effort: 'high' } gives "high". A plain true has no effort and gives "medium".
  // { effort: 'high' } isn't switched on, and gives "none".
  if (reasoning !== null)
    overrides.thinkingLevel = isOn(reasoning)
      ? (asOneOf(THINKING_LEVELS, asRecord(reasoning).effort) ?? 'medium')
      : 'none';
  if (webSearch !== null) overrides.searchEnabled = isOn(webSearch);
  return overrides;
}
