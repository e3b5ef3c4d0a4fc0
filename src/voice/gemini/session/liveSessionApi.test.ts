/*
 * Runs the session requests against the test service as a newly signed-in user. The first test
 * follows the scope token: creating a session gives one, adding context gives another, and a
 * search needs the latest. The second repeats a save to show that the turn's id prevents a second
 * copy.
 */
import { prepareService, signInNewUser } from '@/testing/testUser';
import { executeToolCall } from '../tools/executeToolCall';
import { createGeminiLiveSession, fetchGeminiLiveContext, saveGeminiLiveSession } from './liveSessionApi';

const openSession = () =>
  createGeminiLiveSession({ systemInstruction: '', thinkingLevel: 'none', searchEnabled: false });

test('a search finds what was added to the call, and gives the model a result even if the request fails', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const user = await signInNewUser({ workspace: true });
  const session = await openSession();
  const scope = {
    sessionProjectIds: [],
    sessionMeetingIds: [],
    searchAllMeetings: true,
    selectedMeetingPeople: [],
  };
  // Nothing is listed as added, but `searchAllMeetings` widens the scope, and the response brings
  // the token for that wider scope.
  const { sessionScopeToken } = await fetchGeminiLiveContext({
    sessionId: session.sessionId,
    sessionScopeToken: session.sessionScopeToken,
    ...scope,
  });
  const search = (token: string | null) =>
    executeToolCall(
      { sessionId: session.sessionId ?? '', sessionScopeToken: token ?? undefined, callId: 'a' },
      { id: 'a', name: 'search_meetings', args: { query: 'winter timetable' } },
      [],
    );

  expect(await search(sessionScopeToken)).toMatchObject({
    status: 'ok',
    summary: expect.stringContaining('timetable'),
  });
  // The token from the session's start no longer matches the scope, so the same search gets a
  // result that says so instead of an error.
  expect(await search(session.sessionScopeToken)).toMatchObject({
    status: 'insufficient_evidence',
    summary: 'The session has ended, or its scope has changed',
  });
  // Makes the tools request fail for this user only. `executeToolCall` still has to resolve with a
  // summary, so that the model can tell the user what happened.
  await prepareService('/local/faults', { for: user.id, path: '/api/gemini-live/tools', cut: 0 });
  expect(await search(sessionScopeToken)).toMatchObject({
    query: 'winter timetable',
    summary: expect.stringContaining('search itself failed'),
  });
});

test('a call that is saved twice is stored once', async () => {
  await signInNewUser();
  const turn = {
    clientTurnIds: ['a'],
    role: 'user' as const,
    transcript: 'Ahoy',
    durationMs: 0,
    timestamp: new Date().toISOString(),
  };
  const save = () => saveGeminiLiveSession({ sessionId: 'call', turns: [turn] });
  const first = await save();
  // The second response has to equal the first, including its messages, except that nothing was
  // created.
  expect(await save()).toEqual({ ...first, created: false });
  expect(first.messages).toMatchObject([{ role: 'user', content: 'Ahoy', liveTurnKey: 'a' }]);
});
