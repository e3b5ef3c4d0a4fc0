/*
 * Checks both directions of the protocol. The fast parser may only take messages that it reads
 * just like the full one, and has to leave the others alone. The setup message has to leave out
 * what a constrained endpoint has already set.
 */
import { buildGeminiLiveSetup } from './clientMessages';
import { fastParseModelAudio, parseGeminiServerMessage } from './serverMessages';

/**
 * Already as long as the fast parser's minimum, so the wrapped cases fail or pass by their form
 * and not by their length.
 */
const data = 'A'.repeat(2048);
const wrap = (inline: string, after = '') =>
  `{"serverContent":{"modelTurn":{"parts":[{"inlineData":{${inline}}}]}${after}}}`;

test.each([
  ['speech alone', wrap(`"data":"${data}"`), true, data],
  ['with its type', `${wrap(`"mimeType":"audio/pcm;rate=24000","data":"${data}"`)}\n`, true, data],
  ['short', wrap('"data":"AAAA"'), false, 'AAAA'],
  ['with a blank', wrap(`"data": "${data}"`), false, data],
  ['escaped', wrap(`"data":"${data}\\/"`), false, `${data}/`],
  ['with more after it', wrap(`"data":"${data}"`, ',"turnComplete":true'), false, data],
])('both parsers read a message alike: %s', (_name, text, isFast, audio) => {
  expect(fastParseModelAudio(text) !== null).toBe(isFast);
  expect(parseGeminiServerMessage(text).content?.audio).toEqual([audio]);
});

test.each([
  ['wss://live.test/TalkConstrained', []],
  ['wss://live.test/Talk', ['model', 'generationConfig', 'tools']],
])('the setup for %s names %j', (wsUrl, fields) => {
  const message = buildGeminiLiveSetup({
    wsUrl,
    voice: 'Puck',
    instruction: '',
    searchEnabled: false,
    declarations: [],
    resumptionHandle: null,
  });
  // The trip through JSON drops undefined fields, so `in` finds only what would really be sent.
  const { setup } = JSON.parse(JSON.stringify(message));
  expect(
    ['model', 'generationConfig', 'tools', 'systemInstruction'].filter((field) => field in setup),
  ).toEqual(fields);
  expect(setup.sessionResumption).toEqual({});
});
