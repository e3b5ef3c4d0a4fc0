import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyRequest } from 'fastify';
import { sendEvents } from '../../core/eventStream';
import { readFields, readList, readNumber, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';

const MS_PER_WORD = 45;

const ADVICE =
  'Begin with a summary of two sentences, then give the details as a short list. Name your assumptions, and end with the next step that you would take.';

const rewrite = (prompt: string, addition = ADVICE) => `${prompt.replace(/[^.?!]$/, '$&.')}\n\n${addition}`;

function analyze(prompt: string, existing: unknown) {
  const known = readList(existing).map(readFields);
  const names = new Set(Array.from(prompt.matchAll(/\{\{(\w+)\}\}/g), ([, name = '']) => name));
  const needsWeb = /latest|news|today|research/i.test(prompt);
  const tips = [
    names.size === 0 && 'Put what changes from run to run into a {{variable}}.',
    prompt.length < 80 && 'Say who the answer is for.',
    !/list|table|format/i.test(prompt) && 'Say what form the answer should have.',
  ].filter(Boolean);

  return {
    qualityScore: 5 - tips.length,
    qualityTips: tips,
    variables: [...names].map(
      (name) =>
        known.find((variable) => variable.name === name) ?? {
          name,
          label: name.replaceAll('_', ' '),
          required: true,
        },
    ),
    metadata: {
      name: prompt.replace(/[{}]/g, '').split(/\s+/, 4).join(' '),
      description: prompt.replace(/[{}]/g, '').slice(0, 120),
      category: 'Writing',
      icon: 'pencil',
      color: 'blue',
      tags: [...names],
      mode: 'standard',
      output_type: 'chat',
    },
    toolSuggestions: [
      { tool: 'webSearch', recommended: needsWeb, reason: needsWeb ? 'It asks for what is new.' : '' },
    ],
    requiredToolkits: [],
    model_recommendation: {
      suggested_mode: 'standard',
      suggested_ai_mode: needsWeb ? 'research' : 'fast',
      suggested_output_type: 'chat',
      web_search_recommended: needsWeb,
      reason: needsWeb ? 'It needs the web.' : 'A quick model will do.',
      confidence: 0.8,
    },
  };
}

/** Judges and rewrites prompts: a message's, or a recipe's. */
const prompts: Area = (app, service) => {
  const paces = new Map<string, number>();
  service.onNewUser(({ id }, { pace }) => paces.set(id, readNumber(pace, 1)));

  async function open(request: FastifyRequest) {
    const { account } = await service.senders.signedIn(request);
    const body = readFields(request.body);
    const prompt = readText(body.prompt).trim();
    if (!prompt) throw new ServiceError(400, 'INVALID_PROMPT', 'There is no prompt');

    async function* inWords(text: string, wrap = (word: string) => word, end = '') {
      for (const word of text.match(/\s*\S+/g) ?? []) {
        await wait(MS_PER_WORD * (paces.get(account.id) ?? 1));
        yield wrap(word);
      }
      yield end;
    }
    return { body, prompt, inWords };
  }

  app.post('/api/chat/enhance-prompt', async (request, reply) => {
    const { prompt, inWords } = await open(request);
    return sendEvents(reply, inWords(rewrite(prompt)), 'text/plain; charset=utf-8');
  });

  app.post('/api/recipes/analyze', async (request) => {
    const { body, prompt } = await open(request);
    return analyze(prompt, body.existingVariables);
  });

  app.post('/api/recipes/optimize', async (request, reply) => {
    const { body, prompt, inWords } = await open(request);
    const optimizedPrompt = rewrite(prompt, readText(body.amendmentInstructions, ADVICE));
    if (body.stream !== true) return { originalPrompt: prompt, optimizedPrompt };
    const chunk = (content: string) => `data: ${JSON.stringify({ choices: [{ delta: { content } }] })}\n\n`;
    return sendEvents(reply, inWords(optimizedPrompt, chunk, 'data: [DONE]\n\n'));
  });
};

export default prompts;
