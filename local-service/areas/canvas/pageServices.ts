// Simulates what HTML and React pages in the canvas can use through the app: an assistant, and a key-value storage.

import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { shorten } from '../../assistant/scenes';
import { sendEvents } from '../../core/eventStream';
import { type Fields, readFields, readList, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { pageStorages } from '../../records/pageStorages';

const pageServices: Area = (app, service) => {
  app.post('/api/canvas/ai', async (request, reply) => {
    await service.senders.requireSession(request);
    const body = readFields(request.body);
    if (body.mode === 'image') {
      // The picture is the same for every prompt. It travels inside the answer as a data URL, so
      // the page needs no second request for it.
      const picture = readFileSync(join(__dirname, '../../assistant/files/harbour-at-dusk.jpg'));
      return { url: `data:image/jpeg;base64,${picture.toString('base64')}`, usage: { images: 1 } };
    }

    // Only the last message is answered, and the conversation before it has no influence.
    const { content } = readFields(readList(body.messages).at(-1));
    // The content is a text, or a list that begins with one.
    const question = readText(content) || readText(readFields(readList(content)[0]).text);
    if (!question) throw new ServiceError(400, 'INVALID_MESSAGES', 'There is no message to answer');
    const text = `You asked “${shorten(question)}”. The sea says: wait for the next tide.`;
    // Each piece keeps the space before it, as in "You", " asked", so the app gets the exact text
    // by joining the pieces.
    const words = text.match(/\s*\S+/g) ?? [];
    const usage = { completion_tokens: words.length };
    // Streams unless the page sets stream to false explicitly.
    return body.stream === false ? { text, usage } : sendEvents(reply, streamOf(words, usage));
  });

  app.post<{ Params: { token: string } }>('/api/canvas/artifacts/:token/storage', async (request, reply) => {
    const { account } = await service.senders.requireSession(request);
    // Sends the error itself instead of throwing, so that a conflict can include the current
    // entry.
    const refuse = (status: number, error: Fields) => reply.code(status).send({ error });
    const storage = pageStorages(service).get(request.params.token);
    if (!storage) return refuse(404, { code: 'not_found', message: 'There is no such artifact' });

    const { scope, action, prefix, value, expectedVersion, ...command } = readFields(request.body);
    // "mine" is the user's own part of the storage. All users share the other.
    const keyPrefix = `${scope === 'mine' ? account.id : 'everybody'}/`;
    if (action === 'list') {
      // Stored keys begin with the owner, but the entries hold the page's own key. For a user u1,
      // the prefix "score" matches "u1/score-a", and the page sees "score-a".
      const entries = [...storage].filter(([storedKey]) =>
        storedKey.startsWith(keyPrefix + readText(prefix)),
      );
      return { ok: true, result: { entries: entries.map(([, entry]) => entry) } };
    }

    const key = readText(command.key);
    if (!key || !['get', 'set', 'delete'].includes(readText(action)))
      return refuse(400, { code: 'invalid', message: 'A command has an action and a key' });
    // A missing key reads as null with version 0. A page can therefore send expectedVersion 0 to
    // write only if nobody has written the key before.
    const current = storage.get(keyPrefix + key) ?? { key, value: null, version: 0 };
    if (action === 'get') return { ok: true, result: current };
    // Without an expectedVersion, the last write wins. The comparison is strict, so the text "1"
    // doesn't match the number 1.
    if (expectedVersion !== undefined && expectedVersion !== current.version)
      return refuse(409, { code: 'conflict', message: 'The value has changed', current });

    // Deleting a missing key succeeds with deleted: false. A key that is set again after its
    // deletion restarts at version 1.
    if (action === 'delete') return { ok: true, result: { deleted: storage.delete(keyPrefix + key) } };
    const entry = { key, value, version: current.version + 1 };
    storage.set(keyPrefix + key, entry);
    return { ok: true, result: entry };
  });
};

/**
 * Sends one event per word, then the usage, then the end mark. The blank line after each event
 * separates it from the next, and JSON escapes any line break in the text that would otherwise
 * split an event.
 */
async function* streamOf(words: string[], usage: Fields) {
  for (const content of words) {
    yield `data: ${JSON.stringify({ choices: [{ delta: { content } }] })}\n\n`;
    // A short pause lets the text arrive piece by piece, as from a real assistant.
    await wait(20);
  }
  yield `data: ${JSON.stringify({ usage })}\n\ndata: [DONE]\n\n`;
}

export default pageServices;
