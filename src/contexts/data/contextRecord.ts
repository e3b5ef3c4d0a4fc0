import type { ContextId } from '@/services/ids';
import { asFlag, asNumber, asOneOf, asText, asTexts } from '@/services/parse';
import { readInstructions } from './instructionRules';

export const CONTEXT_COLOR = '#3b82f6';
export const CONTEXT_ICON = '📁';

export const CONTEXT_CATEGORIES = [
  'development',
  'marketing',
  'design',
  'legal',
  'finance',
  'education',
  'science',
  'health',
  'business',
  'writing',
  'data',
  'other',
] as const;

/** "direct": somebody has shared the context with the user. */
const ACCESS_SOURCES = ['owner', 'direct', 'team', 'enterprise'] as const;

/** A named collection of documents, which the service mostly calls a project. */
export type ContextRecord = ReturnType<typeof readContext>;

export const readContext = (context: Record<string, unknown>) => ({
  id: (asText(context.id) ?? '') as ContextId,
  name: asText(context.name) ?? '',
  description: asText(context.description),
  tagline: asText(context.tagline),
  category: asText(context.category),
  tags: asTexts(context.tags),
  icon: asText(context.icon),
  color: asText(context.color),
  slug: asText(context.slug),
  cover_image_url: asText(context.cover_image_url),
  visibility: asText(context.visibility) ?? 'private',
  document_count: asNumber(context.document_count) ?? 0,
  updated_at: asText(context.updated_at),
  access_source: asOneOf(ACCESS_SOURCES, context.access_source),
  shared_with_count: asNumber(context.shared_with_count) ?? 0,
  shared_with_preview: asTexts(context.shared_with_preview),
  shared_by_display_name: asText(context.shared_by_display_name),
  can_manage_access: asFlag(context.can_manage_access, true),
  can_edit_content: asFlag(context.can_edit_content, true),
  creator_username: asText(context.creator_username),
  source_visibility: asOneOf(['open', 'closed'] as const, context.source_visibility),
  instructions_list: readInstructions(context.instructions_list ?? context.instructions),
});

/** Returns the key of the label, or null if the context isn't shared. */
export function getShareLabel({ access_source, shared_with_count }: ContextRecord) {
  if (access_source === 'owner') return shared_with_count > 0 ? 'sharedByMe' : null;
  return access_source && SHARE_LABELS[access_source];
}

const SHARE_LABELS = { direct: 'shared', team: 'team', enterprise: 'organization' } as const;

/** A longer text counts as an icon's name, which this app doesn't know. */
export const resolveContextGlyph = (icon: string | null) => (icon && icon.length <= 4 ? icon : CONTEXT_ICON);
