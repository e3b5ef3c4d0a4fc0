/*
 * Checks how a reply's raw text is split into narration, answer and connection requests, and how
 * those requests merge with reported ones. The helpers pass 'Service' as the name for apps that
 * the text doesn't name.
 */
import { joinConnections, readAgentReply } from './agentReply';

const LINK = 'https://connect.example/link/lk_harbour2026';
const read = (text: string) => readAgentReply(text, 'Service');
const appsOf = (text: string) => read(text).connections.map(({ appName }) => appName);

test('a link to connect an app becomes a request, and the phrases around it are removed', () => {
  const { answer, narration, connections } = read(
    `Please connect your Gmail account: ${LINK}\n\nOnce you've completed the setup, tell me and I'll proceed`,
  );
  expect({ answer, narration }).toEqual({ answer: '', narration: '' });
  expect(connections).toMatchObject([{ appName: 'Gmail', authUrl: LINK, status: 'pending' }]);
});

test('apps are named by the words near their links', () => {
  const other = 'https://connect.example/link/ln_lighthouse1';
  // The 100 dots keep "Slack account" out of the text searched around the first link, which ends
  // 100 characters after that link's start.
  expect(appsOf(`Here: ${LINK} ${'.'.repeat(100)} your Slack account is at ${other}`)).toEqual([
    'Service',
    'Slack',
  ]);
  // The next sentence may follow a link without a space.
  expect(read('Go to https://connect.example/link/abc-defThen come back').connections[0]?.authUrl).toBe(
    'https://connect.example/link/abc-def',
  );
});

test('an app that the stream has already reported is requested only once', () => {
  const reported = [{ id: 'auth-1', appName: 'Gmail', authUrl: LINK, status: 'pending' as const }];
  expect(joinConnections(reported, read(LINK).connections)).toEqual(reported);
});

test('the agent’s description of its work is separated from the answer', () => {
  const end = '[AGENT_NARRATION_END]';
  // Only the text after the last marker is the answer. The earlier pieces are joined, and their
  // blank lines collapse.
  expect(read(`First.\n\n${end}\nSecond. ${end} The answer.`)).toMatchObject({
    narration: 'First.\nSecond.',
    answer: 'The answer.',
  });
});

test('debug lines are removed, but not from code', () => {
  const code = '```\n[DEBUG] tide: 4,\n\n\n\n[DEBUG] end:\n```';
  // `[DEBUG]` takes its line break along, which joins "A" and "B", while `[TOOL DEBUG]` runs on to
  // the blank line.
  expect(read(`A [DEBUG] one\nB\n[TOOL DEBUG] x\ny\n\nC:\n${code}`).answer).toBe(`A B\n\nC:\n${code}`);
  expect(read(`${LINK}\nLook:\n${code}`).answer).toBe(`Look\n${code}`);
});
