import type { Publication } from '@/contexts/data/contextChanges';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import type { ContextCollaborator, ContextShareState, Grant, SharePerson } from './sharing';

export type PublishForm = ReturnType<typeof seedPublishForm>;

export const PUBLICATION_LIMITS = { description: 1000, tagline: 200 };

export const isTooLongToPublish = ({ description, tagline }: PublishForm) =>
  description.trim().length > PUBLICATION_LIMITS.description ||
  tagline.trim().length > PUBLICATION_LIMITS.tagline;

/** A context can't be made public here. A public one is shown as unlisted, and becomes so when the form is saved. */
export const seedPublishForm = (context: ContextRecord) => ({
  visibility: (['unlisted', 'public'].includes(context.visibility)
    ? 'unlisted'
    : 'private') as Publication['visibility'],
  description: context.description ?? '',
  tagline: context.tagline ?? '',
  category: context.category ?? 'other',
  tags: context.tags.join(', '),
  sourceVisibility: context.source_visibility ?? 'closed',
});

export function toPublication(form: PublishForm, linkRole: ContextShareState['linkRole']): Publication {
  const tags = form.tags
    .split(',')
    .map((tag) => tag.trim())
    .filter(Boolean);
  return {
    visibility: form.visibility,
    description: form.description.trim() || undefined,
    tagline: form.tagline.trim() || undefined,
    category: form.category,
    tags: tags.length > 0 ? tags : undefined,
    // People who may edit have to see the documents.
    source_visibility: form.visibility === 'unlisted' && linkRole === 'edit' ? 'open' : form.sourceVisibility,
  };
}

/**
 * Returns who manages access to a context, or null if its owner does. Until the share state has loaded, uses the
 * context's own visibility.
 */
export function managerOf(context: ContextRecord, share: Partial<Pick<ContextShareState, 'visibility'>>) {
  const visibility = share.visibility ?? context.visibility;
  if (visibility === 'team') return 'team';
  return visibility === 'enterprise' || visibility === 'organization' ? 'organization' : null;
}

/** A viewer can either open the documents ("open"), or only get answers from them ("rag_only"). */
export const ROLE_SOURCE_OPTIONS = {
  'viewer:rag_only': { role: 'viewer', sourceAccess: 'rag_only' },
  'viewer:open': { role: 'viewer', sourceAccess: 'open' },
  editor: { role: 'editor', sourceAccess: 'inherit' },
  owner: { role: 'owner', sourceAccess: 'inherit' },
} as const satisfies Record<string, Grant>;

export type RoleOption = keyof typeof ROLE_SOURCE_OPTIONS;

export const optionsForAllowedRoles = (allowedRoles: string[]) =>
  (Object.keys(ROLE_SOURCE_OPTIONS) as RoleOption[]).filter((option) =>
    allowedRoles.includes(ROLE_SOURCE_OPTIONS[option].role),
  );

/** A viewer without a setting of their own has the context's. */
export function roleSourceValue(
  { role, sourceAccess }: ContextCollaborator,
  sourceVisibility: 'open' | 'closed',
): RoleOption {
  if (role === 'owner' || role === 'editor') return role;
  const seesDocuments =
    sourceAccess === 'open' || (sourceAccess !== 'rag_only' && sourceVisibility === 'open');
  return role === 'viewer' && seesDocuments ? 'viewer:open' : 'viewer:rag_only';
}

export const splitAddresses = (text: string) => text.split(/[,\s]+/).filter(Boolean);

export const isSelf = ({ userId, email }: SharePerson, self?: { id: string; email: string }) =>
  self !== undefined &&
  (userId ? userId === self.id : email?.trim().toLowerCase() === self.email.trim().toLowerCase());
