// Simulates how a model fills in a recipe's fields from its prompt.

import { readFields, readList, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';

const TOOLKITS = ['slack', 'gmail', 'notion', 'github'];

/** How to enter the value of a variable, by a part of its name. The first match is used. */
const INPUTS: [RegExp, object][] = [
  [/tone/, { type: 'select', options: ['Friendly', 'Formal', 'Playful'] }],
  [/email/, { type: 'email' }],
  [/number|count|threshold/, { type: 'number' }],
  [/code|content|description|notes/, { type: 'textarea' }],
];

const DEFAULT_LOOK = { category: 'Writing', icon: 'pencil', color: 'blue' };

/** The category, icon and colour, by a word in the prompt. The first match is used. */
const LOOKS: [RegExp, typeof DEFAULT_LOOK][] = [
  [/\bcode\b/i, { category: 'Coding', icon: 'code', color: 'indigo' }],
  [/market|brand/i, { category: 'Business', icon: 'chart', color: 'teal' }],
];

const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

const newVariable = (name: string) => ({
  name,
  label: name.split('_').map(capitalized).join(' '),
  required: true,
  ...INPUTS.find(([pattern]) => pattern.test(name))?.[1],
});

/** Leaves out the output type and the model's id, so that the app has to fill them in. */
function analyze(prompt: string, existing: unknown) {
  const existingVariables = readList(existing).map(readFields);
  // The names of the variables, such as "tone" in "{{tone}}". In Indian scripts, they may contain invisible joiners
  // (`\u200c` and `\u200d`).
  const variableNames = [
    ...new Set(
      Array.from(prompt.matchAll(/\{\{([\p{L}\p{M}\p{N}_\u200c\u200d]+)\}\}/gu), ([, name = '']) => name),
    ),
  ];
  // The first line of the prompt, or the second if the first begins with "You are".
  const task = prompt
    .replace(/^You are .*\n+/, '')
    .replace(/[{}"]/g, '')
    .split('\n', 1)
    .join();
  const needsWeb = /latest|news|today|research/i.test(prompt);
  const tips = [
    variableNames.length === 0 && 'Put what changes from run to run into a {{variable}}.',
    prompt.length < 80 && 'Say who the answer is for.',
    !/list|table|format/i.test(prompt) && 'Say what form the answer should have.',
  ].filter(Boolean);

  return {
    qualityScore: 5 - tips.length,
    qualityTips: tips,
    variables: variableNames.map(
      (name) => existingVariables.find((variable) => variable.name === name) ?? newVariable(name),
    ),
    metadata: {
      name: task.split(/\s+/, 5).join(' '),
      description: task.slice(0, 120),
      ...(LOOKS.find(([pattern]) => pattern.test(prompt))?.[1] ?? DEFAULT_LOOK),
      tags: variableNames,
    },
    toolSuggestions: [
      { tool: 'webSearch', recommended: needsWeb, reason: needsWeb ? 'It asks for what is new.' : '' },
    ],
    requiredToolkits: TOOLKITS.filter((toolkit) => prompt.toLowerCase().includes(toolkit)),
    model_recommendation: {
      ...(needsWeb && { suggested_ai_mode: 'research', web_search_recommended: true }),
      reason: needsWeb ? 'It needs the web.' : 'Chosen for what the prompt asks.',
      confidence: 0.8,
    },
  };
}

const recipeAnalysis: Area = (app, service) => {
  app.post('/api/recipes/analyze', async (request) => {
    await service.senders.requireSession(request);
    const body = readFields(request.body);
    const prompt = readText(body.prompt).trim();
    if (!prompt) throw new ServiceError(400, 'INVALID_PROMPT', 'There is no prompt');
    return analyze(prompt, body.existingVariables);
  });
};

export default recipeAnalysis;
