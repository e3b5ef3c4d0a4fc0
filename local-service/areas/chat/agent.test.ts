/*
 * Runs one agent turn through each of the two routes, and checks that the polling routes agree
 * with the stream. The order matters: the run is looked up and a second message is refused while
 * the first turn still streams. Then the stream is read to its end, and the stored rows are
 * compared with the finished run.
 */
import { testClients } from '../../testClients';
import { readFrames } from '../../testStreams';

const origin = process.env.EXPO_PUBLIC_WEB_ORIGIN;
const { call, createUser, signIn } = testClients();

test.each(['agent', 'agent/openai'])(
  'a turn of %s can be followed by its run when the stream is lost',
  async (path) => {
    // A pace above 0 keeps pauses in the reply, so that the run is still live when the next
    // requests arrive.
    const { supabase, headers } = await signIn(await createUser({ pace: 0.2 }));
    const ask = async (address: string) => (await call('GET', `/api/${address}`, undefined, headers)).body;
    const { chat } = (await call('POST', '/api/chats', {}, headers)).body;
    const send = (content: string) =>
      fetch(`${origin}/api/${path}`, {
        method: 'POST',
        headers: { ...headers, 'content-type': 'application/json' },
        body: JSON.stringify({
          chatId: chat.id,
          agentModel: 'halden/summit-3',
          messages: [{ role: 'user', content }],
        }),
      });

    const response = await send('What is new in my inbox?');
    const id = response.headers.get('x-run-id');
    expect(await ask(`chat/active-run?chatId=${chat.id}`)).toMatchObject({ id, status: 'running' });
    // Has to be sent before the stream is read, because reading to the end means that the turn is
    // over and the chat is free again.
    expect((await send('Hello?')).status).toBe(409);

    const types = new Set<string>();
    for await (const frame of readFrames(response)) types.add(frame.type);
    expect([...types]).toEqual(
      expect.arrayContaining(['agent_status', 'tool_start', 'tool_end', 'text_delta', 'done']),
    );
    // An empty object means that no agent run is live.
    expect(await ask(`chat/active-run?chatId=${chat.id}`)).toEqual({});

    const { data } = await supabase.from('messages').select('role,content').order('created_at');
    expect(data?.map(({ role }) => role)).toEqual(['user', 'assistant']);
    expect(data?.[1]?.content).toContain('[AGENT_NARRATION_END]');
    expect(await ask(`chat/runs/${id}`)).toEqual({ id, status: 'completed', content: data?.[1]?.content });
  },
);
