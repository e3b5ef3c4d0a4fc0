// The replies of the simulated assistant that lead to a plan: the interview and the draft. The app shows their markers,
// such as `[PLAN:{…}]`, as cards.

import { pause, type Script, say, send, status } from '../assistant/script';
import type { Service } from '../core/service';
import { type Chat, conversations } from '../records/conversations';
import { BOAT_INTERVIEW, BOAT_PLAN } from './samplePlans';
import { marker, type Plan } from './storedPlans';

const INTERVIEW = marker('PLAN_INTERVIEW', BOAT_INTERVIEW);

const sayLine = (content: string) => send({ type: 'text_delta', content: `${content}\n` });

export const interview: Script = [
  status('plan_context'),
  pause(400),
  status('plan_questions'),
  pause(400),
  sayLine(INTERVIEW),
];

export const draft = (plan: Plan): Script => [
  status('plan_drafting'),
  pause(600),
  sayLine(marker('PLAN', plan)),
  say('Change what you like, then run it.'),
];

/**
 * If the message answers the interview with lines such as "- What is the boat for: Racing", or skips it, returns the
 * script that drafts the plan. The interview's reply keeps its text, so only the message contains the answers.
 */
export function draftFromInterview(
  service: Service,
  chat: Chat,
  message: string,
  attachments: unknown,
): Script | undefined {
  const { messages } = conversations(service);
  const wasAsked = messages.find(
    ({ chat_id, content }) => chat_id === chat.id && content.includes(INTERVIEW),
  );
  const lines = message.split('\n');
  const answers = BOAT_INTERVIEW.questions.map(({ question }) => {
    const prefix = `- ${question.replace(/\?$/, '')}: `;
    return lines.find((line) => line.startsWith(prefix))?.slice(prefix.length) ?? '';
  });
  // The app sends "Skip the questions …" if the user answers none of them.
  if (!wasAsked || !(answers.some(Boolean) || message.startsWith('Skip the questions'))) return undefined;

  const assumptions = BOAT_INTERVIEW.questions.map(({ id, question, default_assumption }, index) => {
    const answer = answers[index];
    const statement = `${id.charAt(0).toUpperCase()}${id.slice(1)}: ${answer || default_assumption}`;
    return { statement, source: answer ? 'answer' : 'default', question, answer };
  });
  return draft({
    ...BOAT_PLAN,
    attachments,
    assumptions: [...assumptions, { statement: 'A used boat will do', source: 'inferred' }],
  });
}
