import { asAnyText, asFlag, asOneOf, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { shorten } from '@/services/shorten';
import { buildLivePersonaInstruction } from '@/voice/engine/liveInstructions';
import type { LiveSessionSettings } from '@/voice/engine/liveVoice';
import { normalizeGeminiLiveVoice, THINKING_LEVELS, type ThinkingLevel } from '@/voice/engine/voiceCatalogue';

/** A saved way of speaking: one of the library, which everybody sees, or the user's own. */
export type VoicePersona = {
  id: string;
  name: string;
  description: string | null;
  instructions: string;
  /** A language's English name. Without one the persona speaks whatever the user does. */
  defaultLanguage: string | null;
  defaultVoice: string;
  thinkingLevel: ThinkingLevel;
  searchEnabled: boolean;
  categoryId: string | null;
  categorySlug: string;
  tags: string[];
  accentColor: string | null;
  portraitUrl: string | null;
  /** Null in the library. */
  ownerUserId: string | null;
  /** The service's own default, which counts while the user has chosen none. */
  isDefault: boolean;
  isFeatured: boolean;
};

export type VoicePersonaCategory = { slug: string; name: string };

export type VoicePersonaList = {
  personas: VoicePersona[];
  categories: VoicePersonaCategory[];
  defaultPersonaId: string | null;
};

export type VoicePersonaInput = Pick<
  VoicePersona,
  | 'name'
  | 'description'
  | 'instructions'
  | 'defaultVoice'
  | 'thinkingLevel'
  | 'searchEnabled'
  | 'categoryId'
  | 'tags'
> & { defaultLanguage: string; accentColor: string };

export const parseVoicePersona = (persona: Record<string, unknown>): VoicePersona => ({
  id: asText(persona.id) ?? '',
  name: asAnyText(persona.name) ?? '',
  description: asText(persona.description),
  instructions: asAnyText(persona.instructions) ?? '',
  defaultLanguage: asText(persona.defaultLanguage),
  defaultVoice: normalizeGeminiLiveVoice(persona.defaultVoice),
  thinkingLevel: asOneOf(THINKING_LEVELS, persona.thinkingLevel) ?? 'medium',
  searchEnabled: asFlag(persona.searchEnabled, true),
  categoryId: asText(persona.categoryId),
  categorySlug: asText(persona.categorySlug) ?? '',
  tags: asTexts(persona.tags),
  accentColor: asText(persona.accentColor),
  portraitUrl: asText(persona.portraitUrl),
  ownerUserId: asText(persona.ownerUserId),
  isDefault: asFlag(persona.isDefault),
  isFeatured: asFlag(persona.isFeatured),
});

export function parseVoicePersonaList(answer: unknown): VoicePersonaList {
  const { personas, categories, defaultPersonaId } = asRecord(answer);
  return {
    personas: asRecords(personas, parseVoicePersona).filter(({ id }) => id),
    categories: asRecords(categories, ({ slug, name }) => ({
      slug: asText(slug) ?? '',
      name: asText(name) ?? '',
    })).filter(({ slug, name }) => slug && name),
    defaultPersonaId: asText(defaultPersonaId),
  };
}

/** Whoever has chosen none still has one, as long as there are personas. */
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
    voice: persona.defaultVoice,
    systemInstruction: buildLivePersonaInstruction(persona),
    thinkingLevel: persona.thinkingLevel,
    searchEnabled: persona.searchEnabled,
    personaPortraitUrl: persona.portraitUrl,
    personaAccent: persona.accentColor,
  }) satisfies LiveSessionSettings;

/** The first sentence of the instructions, which tells a voice sample how to sound. */
export function personaVoiceStyleHint(text: string | null | undefined) {
  const [sentence = ''] = (text ?? '')
    .replace(/\s+/g, ' ')
    .trim()
    .split(/(?<=[.!?]) /);
  return shorten(sentence, 240, '');
}
