import { normalizeForSearch } from '@/services/normalizeForSearch';
import { shorten } from '@/services/shorten';
import type { VoicePersona } from './voicePersona';

/** The prefix distinguishes a category with the slug "my" from the fixed tab. */
export type PersonaTab = 'all' | 'my' | `category:${string}`;

export type PersonaListRow =
  | { kind: 'header'; label: 'myPersonasSection' | 'featured' | 'morePersonas' }
  | { kind: 'persona'; persona: VoicePersona };

export const isOwnPersona = ({ ownerUserId }: VoicePersona) => Boolean(ownerUserId);

const sectionOf = (persona: VoicePersona) => {
  if (isOwnPersona(persona)) return 'myPersonasSection';
  return persona.isFeatured ? 'featured' : 'morePersonas';
};

const searchedText = ({ name, description, tags, categorySlug }: VoicePersona) =>
  normalizeForSearch([name, description, ...tags, categorySlug].filter(Boolean).join(' '));

/** Lists the personas in three sections, or without sections after a search or on another tab. */
export function personaRows(personas: VoicePersona[], search: string, tab: PersonaTab): PersonaListRow[] {
  const query = normalizeForSearch(search.trim());
  const rowsOf = (matches: (persona: VoicePersona) => boolean) =>
    personas.filter(matches).map((persona) => ({ kind: 'persona', persona }) as const);

  if (tab === 'all' && !query)
    return (['myPersonasSection', 'featured', 'morePersonas'] as const).flatMap((label) => {
      const rows = rowsOf((persona) => sectionOf(persona) === label);
      return rows.length > 0 ? [{ kind: 'header', label }, ...rows] : [];
    });

  const isOnTab = (persona: VoicePersona) =>
    tab === 'my' ? isOwnPersona(persona) : tab === 'all' || tab === `category:${persona.categorySlug}`;
  return rowsOf((persona) => isOnTab(persona) && searchedText(persona).includes(query));
}

/** Returns the beginning of the description, or else of the instructions, without Markdown. */
export function personaSummary({ description, instructions }: VoicePersona) {
  const plain = (description || instructions)
    .replace(/^#{1,6}\s*/gm, '')
    .replace(/\*\*(.+?)\*\*/g, '$1')
    .replace(/^[ \t]*[-*]\s+/gm, '• ');
  return shorten(plain.trim(), 80, '').replace(/\s+/g, ' ');
}
