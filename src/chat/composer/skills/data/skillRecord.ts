import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import { asRecord, asText } from '@/services/parse';

/** The service's own skill that writes a new one with the user. */
export const SKILL_CREATOR = { id: 'system:skill-creator', name: 'skill-creator' };
const SKILL_AUTHOR_TOOL = 'skills.author_draft';

/** Instructions that the service keeps for the user. A draft is the assistant's, and not in use until it is saved. */
export type SkillRecord = ReturnType<typeof readSkill>;

export const readSkill = (skill: Record<string, unknown>) => ({
  id: asText(skill.id) ?? '',
  name: asText(skill.name) ?? '',
  description: asText(skill.description),
  body: asText(skill.body),
  enabled: Boolean(skill.enabled),
  is_draft: Boolean(skill.is_draft),
  user_invocable: Boolean(skill.user_invocable),
  updated_at: asText(skill.updated_at) ?? '',
  /** The installed skill that a draft would change. */
  revises_skill_id: asText(skill.revises_skill_id),
  /** Where a draft was written, if the service says so. */
  originChatId: asText(asRecord(skill.metadata).origin_chat_id),
});

const newestFirst = (one: SkillRecord, other: SkillRecord) =>
  Number(one.updated_at < other.updated_at) - Number(one.updated_at > other.updated_at);

/** `live` are those that the user can arm. */
export const partitionSkills = (catalog: SkillRecord[]) => ({
  live: catalog.filter(({ enabled, user_invocable, is_draft }) => enabled && user_invocable && !is_draft),
  drafts: catalog.filter(({ is_draft }) => is_draft).sort(newestFirst),
});

export const revisesSkillName = (draft: SkillRecord, catalog: SkillRecord[]) =>
  catalog.find(({ id }) => id === draft.revises_skill_id)?.name || null;

export const threadWroteSkillDraft = (executions: ToolExecution[] = []) =>
  executions.some(({ toolName }) => toolName === SKILL_AUTHOR_TOOL);

/** By a draft's id, the chat in which it was first noticed. */
export type DraftBindings = Record<string, string>;

/** A draft that doesn't name its chat belongs to the one it is bound to, and to any that has written a draft. */
export function draftsForChat(
  drafts: SkillRecord[],
  chatId: string | null,
  bindings: DraftBindings,
  threadWroteSkill = false,
) {
  if (!chatId) return [];
  return drafts.filter(({ id, originChatId }) =>
    originChatId ? originChatId === chatId : threadWroteSkill || bindings[id] === chatId,
  );
}
