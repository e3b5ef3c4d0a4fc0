// A scripted reply of the simulated assistant that drafts a skill: instructions that the user can save.

import { type Scene, say, tool } from '../script';

/**
 * The blank entry in `body` puts an empty line between the opening sentence and the numbered list.
 * The reply and the tool call both take `draft.name`, so a new name here changes them together.
 */
const draft = {
  name: 'weekly-update',
  description: 'Turns the week’s notes into an update for the crew',
  body: [
    'When asked for the weekly update:',
    '',
    '1. Read this week’s meetings and notes.',
    '2. Write three parts: done, next, in the way.',
    '3. Keep it under 200 words, and name who does what.',
  ].join('\n'),
};

/**
 * `produces` runs after the tool's delay and before its `tool_end` event, so the draft is already
 * stored when the app learns that the tool has finished.
 */
const skills: Scene[] = [
  {
    triggerWords: ['skill'],
    description: 'the draft of a skill, which you can save or discard',
    title: 'A skill for the weekly update',
    onlyIn: 'chat',
    script: [
      tool('skills.author_draft', { name: draft.name }, { produces: [(run) => run.storeSkillDraft(draft)] }),
      say(`I’ve drafted **${draft.name}**. Look it over: I can’t use it until you save it.`),
    ],
  },
];

export default skills;
