// Simulates the routes for the user's skills: instructions for the assistant. The assistant also writes drafts.

import type { FastifyRequest } from 'fastify';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { skills } from '../../records/skills';

type SkillRoute = { Params: { id: string } };

const INSTALLED = [
  ['house-style', 'Short sentences, British spelling, no exclamation marks'],
  ['tide-check', 'Looks up the tide before it suggests a time to sail'],
  ['guest-reply', 'Answers a guest warmly, and ends with the next step'],
  ['meeting-minutes', 'Decisions first, then owners and dates'],
];

const skillCatalogue: Area = (app, service) => {
  const { table } = skills(service);

  // Only adds a line about this option to the service's docs. The handler below is what acts on
  // it.
  service.docs.describeTestUserOption('skills: true', 'four installed skills');
  service.onNewUser(({ id: user_id }, options) => {
    // The option `workspace` asks for the sample data of the ready account.
    if (!(options.skills ?? options.workspace)) return;
    // Each sample's description doubles as its body, so both fields hold text from the start.
    for (const [name, description] of INSTALLED)
      table.insert({ user_id, name, description, body: description });
  });

  // Shared by the accept and delete routes. Another user's skill gives the same 404 as an unknown
  // id, so the reply doesn't show that it exists.
  async function requireSkill(request: FastifyRequest<SkillRoute>) {
    const { account } = await service.senders.requireSession(request);
    const skill = table.find(({ id, user_id }) => id === request.params.id && user_id === account.id);
    if (!skill) throw new ServiceError(404, 'SKILL_NOT_FOUND', 'There is no such skill');
    return skill;
  }

  app.get('/api/skills', async (request) => {
    const { account } = await service.senders.requireSession(request);
    return { skills: table.rows(({ user_id }) => user_id === account.id) };
  });

  app.post<SkillRoute>('/api/skills/:id/accept', async (request) => {
    const draft = await requireSkill(request);
    // Accepting a draft that revises nothing clears its `is_draft`, so a second request for it
    // ends here with 409.
    if (!draft.is_draft) throw new ServiceError(409, 'NOT_A_DRAFT', 'This skill is saved already');
    // If the draft revises another skill, that skill gets the draft's text.
    const revised = table.find(
      ({ id, user_id }) => id === draft.revises_skill_id && user_id === draft.user_id,
    );
    // The draft's row goes only when its text moves to another skill. If draft B revises skill A,
    // B is removed and A is updated. If A no longer exists, `revised` is undefined and B itself
    // becomes the saved skill.
    if (revised) table.remove(({ id }) => id === draft.id);
    const { description, body } = draft;
    // The name is left out on purpose of the copied fields: a revised skill keeps its own name and
    // takes only the draft's description and body.
    const saved = { description, body, is_draft: false, revises_skill_id: null, updated_at: now() };
    return { skill: table.update(({ id }) => id === (revised ?? draft).id, saved)[0] };
  });

  app.delete<SkillRoute>('/api/skills/:id', async (request, reply) => {
    const skill = await requireSkill(request);
    table.remove(({ id }) => id === skill.id);
    return reply.code(204).send();
  });
};

export default skillCatalogue;
