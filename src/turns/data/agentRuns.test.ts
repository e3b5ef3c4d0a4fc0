/*
 * Runs whole agent turns as a newly signed-in user and compares the stream's outcome with the run
 * that the service stored. runTurn creates a chat, streams one message and returns the reply or
 * error with the run's id; the tests then fetch that run through ask.
 */
import { type ApiRequest, fetchAsUser } from '@/services/fetchAsUser';
import { asRecord } from '@/services/parse';
import { type ApiPath, apiPath } from '@/services/requests';
import { signInNewUser } from '@/testing/testUser';
import { sendAgentMessageStream } from './agentStream';

beforeAll(() => signInNewUser({ pace: 0 }));

async function ask(path: ApiPath, options?: ApiRequest) {
  const response = await fetchAsUser(path, options);
  return asRecord(await response.json());
}

/** Sends a turn in a new chat, and waits until its stream ends. */
async function runTurn(content: string) {
  const { chat } = await ask(apiPath`chats`, { method: 'POST', body: '{}' });
  const tools: string[] = [];
  const end = await new Promise<{ reply?: string; error?: string; runId: string }>((resolve) => {
    const { getRunId } = sendAgentMessageStream(
      { chatId: String(asRecord(chat).id), agentModel: 'gpt-5.4', messages: [{ role: 'user', content }] },
      {
        onToken: () => {},
        // Failed tools are left out, and the order is that in which the tools finished.
        onToolEnd: ({ name, success }) => success && tools.push(name),
        // The run id is read at the end, not at the start, when it may not be known yet.
        onComplete: (reply) => resolve({ reply, runId: getRunId() ?? '' }),
        // An error resolves the promise too, so a test can check the message and still use the run
        // id.
        onError: ({ message }) => resolve({ error: message, runId: getRunId() ?? '' }),
      },
    );
  });
  return { ...end, tools };
}

test('an agent works in the connected apps, and its reply is the one that the service keeps', async () => {
  const { reply, runId, tools } = await runTurn('What is new in my inbox?');
  expect(tools).toEqual(['GMAIL_FETCH_EMAILS', 'GMAIL_CREATE_EMAIL_DRAFT']);
  // The streamed reply must equal the stored content, so reloading the chat would not change the
  // text.
  expect(await ask(apiPath`chat/runs/${runId}`)).toMatchObject({ status: 'completed', content: reply });
});

test('after a lost connection, the run can still be polled', async () => {
  const { error, runId } = await runTurn('Cut the line');
  expect(error).toBe('Network error');
  // The stream's failure does not remove the run: its id, learned before the line was cut, still
  // finds it.
  expect(await ask(apiPath`chat/runs/${runId}`)).toMatchObject({ id: runId });
});
