// Scripted replies of the simulated assistant that draft a plan, which the user can then edit and run.

import { draft, interview } from '../../plans/drafting';
import { MARATHON_PLAN, SHAKY_PLAN, TRAILER_PLAN } from '../../plans/samplePlans';
import type { Scene } from '../script';

const plans: Scene[] = [
  {
    triggerWords: ['roadmap'],
    onlyIn: 'chat',
    description: 'an interview, then a plan to edit and run: it asks on the way, and ends in a document',
    title: 'A boat for next summer',
    script: interview,
  },
  {
    triggerWords: ['trailer'],
    onlyIn: 'chat',
    description: 'a plan with pictures that fan out, speech, a film and a cut',
    title: TRAILER_PLAN.goal,
    script: draft(TRAILER_PLAN),
  },
  {
    triggerWords: ['shaky'],
    onlyIn: 'chat',
    description: 'a plan with a step that fails at first',
    title: SHAKY_PLAN.goal,
    script: draft(SHAKY_PLAN),
  },
  {
    triggerWords: ['marathon'],
    onlyIn: 'chat',
    description: 'a plan of thirty steps',
    title: MARATHON_PLAN.goal,
    script: draft(MARATHON_PLAN),
  },
];

export default plans;
