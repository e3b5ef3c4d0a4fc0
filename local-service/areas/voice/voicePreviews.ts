import { readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { speechSound } from '../../voice/speechSound';

const SAMPLE_RATE = 24_000;
const SAMPLE_WORDS = 'Hello, this is how I sound when we talk about your day.'.split(' ');

/** Mono PCM of 16 bits as a WAV file. */
function toWav(sound: Buffer) {
  const head = Buffer.from('RIFF....WAVEfmt ....................data....');
  head.writeUInt32LE(36 + sound.length, 4);
  head.writeUInt32LE(16, 16);
  head.writeUInt16LE(1, 20);
  head.writeUInt16LE(1, 22);
  head.writeUInt32LE(SAMPLE_RATE, 24);
  head.writeUInt32LE(2 * SAMPLE_RATE, 28);
  head.writeUInt16LE(2, 32);
  head.writeUInt16LE(16, 34);
  head.writeUInt32LE(sound.length, 40);
  return Buffer.concat([head, sound]);
}

/** A few seconds of each voice. A style changes nothing here. */
const voicePreviews: Area = (app, service) => {
  app.get<{ Querystring: { voice?: string } }>('/api/voice/preview', async (request) => {
    await service.senders.signedIn(request);
    const voice = readText(request.query.voice);
    if (!/^[A-Z][a-z]+$/.test(voice)) throw new ServiceError(400, 'UNKNOWN_VOICE', 'There is no such voice');
    return { url: `${request.protocol}://${request.host}/voice-samples/${voice}/sample.wav` };
  });

  app.get<{ Params: { voice: string } }>('/voice-samples/:voice/sample.wav', async ({ params }, reply) => {
    const words = SAMPLE_WORDS.map((word) => speechSound(word, params.voice, SAMPLE_RATE));
    return reply.type('audio/wav').send(toWav(Buffer.concat(words)));
  });
};

export default voicePreviews;
