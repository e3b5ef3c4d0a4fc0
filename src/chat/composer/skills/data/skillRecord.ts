import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import { asRecord, asText } from '@/services/parse';

/** The service's built-in skill for writing a new one. */
export const SKILL_CREATOR = { id: 'system:skill-creator', name: 'skill-creator' };
const SKILL_AUTHOR_TOOL = 'skills.author_draft';

/** Instructions for the assistant. The assistant writes drafts, which are used once the user has saved them. */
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
  /** For a draft: the installed skill that it would change. */
  revises_skill_id: asText(skill.revises_skill_id),
  /** The chat in which a draft was written, if the service knows it. */
  originChatId: asText(asRecord(skill.metadata).origin_chat_id),
});

const newestFirst = (one: SkillRecord, other: SkillRecord) =>
  Number(one.updated_at < other.updated_at) - Number(one.updated_at > other.updated_at);

/** `live`: skills that the user can select for a message. */
export const partitionSkills = (catalog: SkillRecord[]) => ({
  live: catalog.filter(({ enabled, user_invocable, is_draft }) => enabled && user_invocable && !is_draft),
  drafts: catalog.filter(({ is_draft }) => is_draft).sort(newestFirst),
});

export const revisesSkillName = (draft: SkillRecord, catalog: SkillRecord[]) =>
  catalog.find(({ id }) => id === draft.revises_skill_id)?.name || null;

export const threadWroteSkillDraft = (executions: ToolExecution[] = []) =>
  executions.some(({ toolName }) => toolName === SKILL_AUTHOR_TOOL);

/** For each draft, the chat that was open when the draft first appeared. */
export type DraftBindings = Record<string, string>;

/**
 * Without `originChatId`, this is a guess: the chat that was open when the draft appeared, or any in which a draft was
 * written.
 */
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
