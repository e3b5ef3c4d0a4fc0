// Scripted replies of the simulated assistant that draft a plan.

import { draft, interview } from '../../plans/drafting';
import { MARATHON_PLAN, SHAKY_PLAN, TRAILER_PLAN } from '../../plans/samplePlans';
import type { Scene } from '../script';

/**
 * The calls to `draft` run once, while the module loads, so every use of such a scene starts from
 * the same script. `interview` is already a script and is passed on without a call. Three titles
 * come from the goal of their plan, so a new goal also renames the scene.
 */
const plans: Scene[] = [
  {
    triggerWords: ['roadmap'],
    onlyIn: 'chat',
    description:
      'questions, and then a plan that you can edit and run; it asks another question, and ends with a document',
    title: 'A boat for next summer',
    script: interview,
  },
  {
    triggerWords: ['trailer'],
    onlyIn: 'chat',
    description: 'a plan that generates several pictures in parallel, speech and a video, and combines them',
    title: TRAILER_PLAN.goal,
    script: draft(TRAILER_PLAN),
  },
  {
    triggerWords: ['shaky'],
    onlyIn: 'chat',
    description: 'a plan with a step that fails at the first attempt',
    title: SHAKY_PLAN.goal,
    script: draft(SHAKY_PLAN),
  },
  {
    triggerWords: ['marathon'],
    onlyIn: 'chat',
    description: 'a plan with thirty steps',
    title: MARATHON_PLAN.goal,
    script: draft(MARATHON_PLAN),
  },
];

export default plans;
