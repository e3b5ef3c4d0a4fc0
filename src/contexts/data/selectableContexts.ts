/*
 * Combines the user's own and equipped contexts into one list in the shape that the chat uses for
 * a selected project. Both queries reload on opening, and their loading and error states are
 * merged.
 */
import type { SelectedProject } from '@/chat/data/chatScope';
import { CONTEXT_COLOR, CONTEXT_ICON, type ContextRecord } from './contextRecord';
import { useEquippedContexts } from './equippedContexts';
import { ALWAYS_STALE, useOwnContexts } from './ownContexts';

/**
 * A context without a slug gets one from its name: "Tide  Tables" becomes "tide-tables".
 */
export const projectToSelectedProject = (context: ContextRecord, isCommunity: boolean): SelectedProject => ({
  id: context.id,
  name: context.name,
  slug: context.slug ?? context.name.toLowerCase().replace(/\s+/g, '-'),
  icon: context.icon ?? CONTEXT_ICON,
  color: context.color ?? CONTEXT_COLOR,
  documentCount: context.document_count,
  isCommunity,
  creatorUsername: context.creator_username,
});

/** Returns the user's own contexts, then those that they have equipped (added from the community). */
export function useSelectableContexts() {
  const ownQuery = useOwnContexts(ALWAYS_STALE);
  const equippedQuery = useEquippedContexts(ALWAYS_STALE);
  const ownContexts = ownQuery.data ?? [];
  // A context in both lists appears once, as the user's own.
  const otherEquipped = (equippedQuery.data ?? []).filter(
    ({ project_id }) => !ownContexts.some(({ id }) => id === project_id),
  );

  // If one query fails, `isError` is true, but the contexts of the other are still listed.
  return {
    contexts: [
      ...ownContexts.map((context) => projectToSelectedProject(context, false)),
      ...otherEquipped.map(({ project }) => projectToSelectedProject(project, true)),
    ],
    isLoading: ownQuery.isLoading || equippedQuery.isLoading,
    isError: ownQuery.isError || equippedQuery.isError,
    refetch: () => Promise.all([ownQuery.refetch(), equippedQuery.refetch()]),
  };
}
