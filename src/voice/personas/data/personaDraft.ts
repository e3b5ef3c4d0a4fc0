/*
 * Converts between a saved persona and the plain texts that a form can edit. `draftFor` fills a
 * draft from an editor request, and `inputFromDraft` trims and checks the draft and returns what
 * can be sent to the service. Missing texts become empty strings on the way in. On the way out an
 * empty description becomes null again, while an empty language stays ''.
 */
import { shorten } from '@/services/shorten';
import { DEFAULT_LIVE_VOICE } from '@/voice/engine/voiceCatalogue';
import type { VoicePersona, VoicePersonaInput } from './voicePersona';

export const LIVE_PERSONA_INSTRUCTION_MIN = 20;
export const LIVE_PERSONA_INSTRUCTION_MAX = 8000;
export const PERSONA_NAME_MAX = 80;
export const PERSONA_DESCRIPTION_MAX = 280;
const MAX_TAGS = 8;

export const PERSONA_ACCENT_COLORS = [
  '#10b981',
  '#3b82f6',
  '#8b5cf6',
  '#ec4899',
  '#f97316',
  '#ef4444',
  '#eab308',
  '#14b8a6',
  '#6366f1',
  '#64748b',
] as const;

/** A persona while it is being typed: untrimmed, and with its tags as one text. */
export type PersonaDraft = Omit<VoicePersonaInput, 'description' | 'tags'> & {
  description: string;
  tags: string;
};

export type EditorRequest =
  { mode: 'create'; prefillName?: string } | { mode: 'edit' | 'duplicate'; persona: VoicePersona };

const EMPTY_PERSONA_DRAFT: PersonaDraft = {
  name: '',
  description: '',
  instructions: '',
  defaultLanguage: '',
  defaultVoice: DEFAULT_LIVE_VOICE,
  thinkingLevel: 'medium',
  searchEnabled: true,
  categoryId: null,
  tags: '',
  accentColor: PERSONA_ACCENT_COLORS[0],
};

/** `copyName` names a duplicate, such as "Ada (copy)". */
export function draftFor(request: EditorRequest, copyName: (name: string) => string): PersonaDraft {
  // Cuts only names that are made here, from a search or for a copy. When a persona is edited, its
  // saved name is left as it is.
  const fit = (name: string) => shorten(name, PERSONA_NAME_MAX, '');
  if (request.mode === 'create') return { ...EMPTY_PERSONA_DRAFT, name: fit(request.prefillName ?? '') };
  const { persona } = request;
  return {
    name: request.mode === 'duplicate' ? fit(copyName(persona.name)) : persona.name,
    description: persona.description ?? '',
    instructions: persona.instructions,
    defaultLanguage: persona.defaultLanguage ?? '',
    defaultVoice: persona.defaultVoice,
    thinkingLevel: persona.thinkingLevel,
    searchEnabled: persona.searchEnabled,
    categoryId: persona.categoryId,
    tags: persona.tags.join(', '),
    accentColor: persona.accentColor ?? EMPTY_PERSONA_DRAFT.accentColor,
  };
}

/** Returns null if the draft can't be saved yet. */
export function inputFromDraft(draft: PersonaDraft): VoicePersonaInput | null {
  const name = draft.name.trim();
  const instructions = draft.instructions.trim();
  const { length } = instructions;
  // Both limits are inclusive and apply to the trimmed text, so 20 and 8000 characters pass while
  // 19 and 8001 don't.
  if (!name || length < LIVE_PERSONA_INSTRUCTION_MIN || length > LIVE_PERSONA_INSTRUCTION_MAX) return null;
  const description = draft.description.trim();
  if (name.length > PERSONA_NAME_MAX || description.length > PERSONA_DESCRIPTION_MAX) return null;
  // Empty parts go before the tags are limited to eight, so stray commas take no place: ' a,, b '
  // gives 'a' and 'b'.
  const tags = draft.tags
    .split(',')
    .map((tag) => tag.trim())
    .filter(Boolean);
  // The spread must come first, so that the trimmed fields and the tag array replace the typed
  // ones.
  return {
    ...draft,
    name,
    instructions,
    description: description || null,
    tags: tags.slice(0, MAX_TAGS),
  };
}
