import { asAnyText, asFlag, asOneOf, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { shorten } from '@/services/shorten';
import { buildLivePersonaInstruction } from '@/voice/engine/liveInstructions';
import type { LiveSessionSettings } from '@/voice/engine/liveVoice';
import { DEFAULT_LIVE_VOICE, normalizeGeminiLiveVoice, THINKING_LEVELS } from '@/voice/engine/voiceCatalogue';

/** A saved way of speaking. It comes from the library, which all users see, or belongs to the user. */
export type VoicePersona = ReturnType<typeof parseVoicePersona>;

export type VoicePersonaList = ReturnType<typeof parseVoicePersonaList>;
export type VoicePersonaCategory = VoicePersonaList['categories'][number];

export type VoicePersonaInput = Pick<
  VoicePersona,
  'name' | 'description' | 'instructions' | 'thinkingLevel' | 'searchEnabled' | 'categoryId' | 'tags'
> & { defaultLanguage: string; defaultVoice: string; accentColor: string };

export const parseVoicePersona = (persona: Record<string, unknown>) => ({
  id: asText(persona.id) ?? '',
  name: asAnyText(persona.name) ?? '',
  description: asText(persona.description),
  instructions: asAnyText(persona.instructions) ?? '',
  /** The English name of a language. Without one, the persona speaks the user's language. */
  defaultLanguage: asText(persona.defaultLanguage),
  /** May be newer than this version of the app. Saving the persona keeps it. */
  defaultVoice: asText(persona.defaultVoice) ?? DEFAULT_LIVE_VOICE,
  thinkingLevel: asOneOf(THINKING_LEVELS, persona.thinkingLevel) ?? 'medium',
  searchEnabled: asFlag(persona.searchEnabled, true),
  categoryId: asText(persona.categoryId),
  categorySlug: asText(persona.categorySlug) ?? '',
  tags: asTexts(persona.tags),
  accentColor: asText(persona.accentColor),
  portraitUrl: asText(persona.portraitUrl),
  /** Null for personas from the library. */
  ownerUserId: asText(persona.ownerUserId),
  /** Whether this is the service's default, which applies until the user chooses one. */
  isDefault: asFlag(persona.isDefault),
  isFeatured: asFlag(persona.isFeatured),
});

export function parseVoicePersonaList(response: unknown) {
  const { personas, categories, defaultPersonaId } = asRecord(response);
  return {
    personas: asRecords(personas, parseVoicePersona).filter(({ id }) => id),
    categories: asRecords(categories, ({ slug, name }) => ({
      slug: asText(slug) ?? '',
      name: asText(name) ?? '',
    })).filter(({ slug, name }) => slug && name),
    defaultPersonaId: asText(defaultPersonaId),
  };
}

export const defaultPersonaOf = (list: Omit<VoicePersonaList, 'categories'> | undefined) =>
  list?.personas.find(({ id }) => id === list.defaultPersonaId) ??
  list?.personas.find(({ isDefault }) => isDefault) ??
  list?.personas[0] ??
  null;

export function withoutPersona(list: VoicePersonaList, personaId: string): VoicePersonaList {
  const rest = { ...list, personas: list.personas.filter(({ id }) => id !== personaId) };
  if (list.defaultPersonaId !== personaId) return rest;
  return { ...rest, defaultPersonaId: defaultPersonaOf(rest)?.id ?? null };
}

export const liveSettingsFromPersona = (persona: VoicePersona) =>
  ({
    voice: normalizeGeminiLiveVoice(persona.defaultVoice),
    systemInstruction: buildLivePersonaInstruction(persona),
    thinkingLevel: persona.thinkingLevel,
    searchEnabled: persona.searchEnabled,
    personaPortraitUrl: persona.portraitUrl,
    personaAccent: persona.accentColor,
  }) satisfies LiveSessionSettings;

/** Returns the first sentence of the instructions, which tells a voice sample how to sound. */
export function personaVoiceStyleHint(text: string | null | undefined) {
  const [sentence = ''] = (text ?? '')
    .replace(/\s+/g, ' ')
    .trim()
    .split(/(?<=[.!?]) /);
  return shorten(sentence, 240, '');
}
