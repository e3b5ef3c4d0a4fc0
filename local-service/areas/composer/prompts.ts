// Simulates how a model improves the prompt of a message or a recipe.

import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyRequest } from 'fastify';
import { sendEvents } from '../../core/eventStream';
import { readFields, readNumber, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';

const MS_PER_WORD = 45;

const ADVICE =
  'Begin with a summary of two sentences, then give the details as a short list. Name your assumptions, and end with the next step that you would take.';

/** "Plan a trip" becomes "Plan a trip.", followed by the advice. */
const rewrite = (prompt: string, addition = ADVICE) => `${prompt.replace(/[^.?!]$/, '$&.')}\n\n${addition}`;

const prompts: Area = (app, service) => {
  // Each user's factor for all pauses.
  const paces = new Map<string, number>();
  // A pace of 0 removes the pauses, and 2 doubles them to 90 ms a word. The lookup below uses
  // `??`, so that 0 isn't replaced by 1.
  service.onNewUser(({ id }, { pace }) => paces.set(id, readNumber(pace, 1)));

  // Does what both routes share. It throws for a missing session or a blank prompt before any
  // streaming begins, so the app gets a real error status.
  async function readPromptRequest(request: FastifyRequest) {
    const { account } = await service.senders.requireSession(request);
    const body = readFields(request.body);
    const prompt = readText(body.prompt).trim();
    if (!prompt) throw new ServiceError(400, 'INVALID_PROMPT', 'There is no prompt');

    // Each piece keeps the white space before its word, so the pieces join up to the same text,
    // with its empty line before the advice. `end` follows unwrapped.
    async function* wordByWord(text: string, wrap = (word: string) => word, end = '') {
      for (const word of text.match(/\s*\S+/g) ?? []) {
        await wait(MS_PER_WORD * (paces.get(account.id) ?? 1));
        yield wrap(word);
      }
      yield end;
    }
    return { body, prompt, wordByWord };
  }

  app.post('/api/chat/enhance-prompt', async (request, reply) => {
    const { prompt, wordByWord } = await readPromptRequest(request);
    return sendEvents(reply, wordByWord(rewrite(prompt)), 'text/plain; charset=utf-8');
  });

  app.post('/api/recipes/optimize', async (request, reply) => {
    const { body, prompt, wordByWord } = await readPromptRequest(request);
    const optimizedPrompt = rewrite(prompt, readText(body.amendmentInstructions, ADVICE));
    // Without `stream`, the whole text comes at once and without pauses.
    if (body.stream !== true) return { originalPrompt: prompt, optimizedPrompt };
    // `JSON.stringify` escapes the line breaks in a piece. Unescaped, the empty line before the
    // advice would end the event too early.
    const chunk = (content: string) => `data: ${JSON.stringify({ choices: [{ delta: { content } }] })}\n\n`;
    return sendEvents(reply, wordByWord(optimizedPrompt, chunk, 'data: [DONE]\n\n'));
  });
};

export default prompts;
