// Simulates the samples of the voices for calls. The speaking style that the app may request is ignored.

import { readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { speechSound, toWav } from '../../voice/speechSound';

/**
 * Provides voice samples in two steps: the first route checks the session and the form of the
 * voice's name and returns a link, and the second creates the sound when that link is opened. The
 * sound is made word by word from a fixed sentence, with the voice's name as the second input.
 */
const SAMPLE_WORDS = 'Hello, this is how I sound when we talk about your day.'.split(' ');

const voicePreviews: Area = (app, service) => {
  app.get<{ Querystring: { voice?: string } }>('/api/voice/preview', async (request) => {
    await service.senders.requireSession(request);
    const voice = readText(request.query.voice);
    // Checks the form only: "Marin" passes, while "marin", "M" and "Marin2" give 400. A name of
    // plain letters also needs no escaping in the link.
    if (!/^[A-Z][a-z]+$/.test(voice)) throw new ServiceError(400, 'UNKNOWN_VOICE', 'There is no such voice');
    return { url: `${request.protocol}://${request.host}/voice-samples/${voice}/sample.wav` };
  });

  app.get<{ Params: { voice: string } }>('/voice-samples/:voice/sample.wav', async ({ params }, reply) => {
    const words = SAMPLE_WORDS.map((word) => speechSound(word, params.voice));
    return reply.type('audio/wav').send(toWav(Buffer.concat(words)));
  });
};

export default voicePreviews;
