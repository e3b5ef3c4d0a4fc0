// Skills: instructions that users save for the assistant, and the assistant's own drafts.

import { randomUUID } from 'node:crypto';
import type { Fields } from '../core/read';
import { oncePerService } from '../core/service';
import { now } from '../core/time';

/** The skill with which the assistant helps the user to write skills. */
export const SKILL_CREATOR_ID = 'system:skill-creator';

export type SkillTexts = { name: string; description: string; body: string };

export const skills = oncePerService(({ tables }) => {
  const table = tables.add({
    name: 'skills',
    owner: 'user_id',
    newRow: () => ({
      id: randomUUID() as string,
      user_id: '',
      name: '',
      description: '',
      body: '',
      enabled: true,
      is_draft: false,
      user_invocable: true,
      revises_skill_id: null as string | null,
      metadata: {} as Fields,
      updated_at: now(),
    }),
  });

  return {
    table,
    /** If a saved skill has the same name, the draft will replace it. */
    addDraft(user_id: string, origin_chat_id: string, texts: SkillTexts) {
      const revised = table.find(
        (skill) => skill.user_id === user_id && skill.name === texts.name && !skill.is_draft,
      );
      const revises_skill_id = revised?.id ?? null;
      table.insert({ ...texts, user_id, is_draft: true, revises_skill_id, metadata: { origin_chat_id } });
    },
  };
});
