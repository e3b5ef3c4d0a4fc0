/*
 * Runs voice turns against a local HTTP service and checks which requests they send, how long they
 * pause before a retry and which errors they report. `answerWith` queues the service's replies,
 * then `followTurn` starts the turn and resolves at a "done" frame or at an error without a retry.
 * The tests share one service and one session, so the test that signs out comes last.
 */
import type { ServerResponse } from 'node:http';
import { setCachedSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { dataLine, startTurnService } from '@/testing/testTurnService';
import { startHarnessTurn, type VoiceTurnError } from './voiceTurn';

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
  // Pauses run on the fake clock, while the real HTTP traffic still needs these three functions to
  // make progress.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
});
afterAll(async () => {
  jest.useRealTimers();
  await service.stop();
});

/**
 * Answers each request with the next of these: a status, or a text. After a text without "[DONE]", the connection is
 * cut.
 */
function answerWith(...answers: (string | number)[]) {
  service.answer((response: ServerResponse) => {
    // Once the list is used up, requests complete the turn, so `followTurn` can't wait forever. An
    // empty text isn't replaced: it cuts the connection before anything is sent.
    const answer = answers.shift() ?? 'data: [DONE]\n\n';
    if (typeof answer === 'number') response.writeHead(answer).end();
    else if (answer.includes('[DONE]')) response.end(answer);
    else if (answer) response.write(answer, () => response.destroy());
    else response.destroy();
  });
}

const request = {
  message: 'Book a table',
  chatId: 'chat-1',
  clientUserMessageId: 'm1',
  conversation: [{ role: 'user' as const, content: 'I am hungry' }],
  context: { selectedMeetingIds: ['meeting-1'] },
  questionnaireAnswer: { requestId: 'r1', answers: { time: '8 pm' } },
};

/** Follows a turn until it completes or fails for good. Skips the pauses before each retry. */
const followTurn = () =>
  new Promise<{ errors: VoiceTurnError[]; pauses: number[] }>((resolve) => {
    const errors: VoiceTurnError[] = [];
    const pauses: number[] = [];
    startHarnessTurn(request, {
      // Also runs for a bare "[DONE]", as `startHarnessTurn` then makes a "done" frame itself.
      onFrame: ({ type }) => type === 'done' && resolve({ errors, pauses }),
      onError: (error) => {
        errors.push(error);
        if (!error.willRetry) return resolve({ errors, pauses });
        const start = Date.now();
        // The retry's timer is set before `onError` is called, so it's already there to be fired.
        // The clock is fake, so the difference is exactly the pause.
        jest.advanceTimersToNextTimer();
        pauses.push(Date.now() - start);
      },
    });
  });

const run = dataLine({ type: 'run', runId: 'run/1' });

test('after a lost connection, the stream continues after the last event', async () => {
  // The run frame has no number and counts as event 1. Number 7 then sets the position, so the
  // next request asks from 8. The unnumbered frame counts as 8, which leads to 9.
  const numbered = [5, 6, 7].map((id) => `id: ${id}\n${dataLine({ type: 'text_delta', content: 'x' })}`);
  const unnumbered = dataLine({ type: 'text_delta', content: 'y' });
  answerWith(run + numbered.join(''), unnumbered, 'data: [DONE]\n\n');
  await followTurn();
  expect(service.received.map(({ call }) => call)).toEqual([
    'POST /api/chat/harness',
    'GET /api/chat/harness/stream/run%2F1?from=8',
    'GET /api/chat/harness/stream/run%2F1?from=9',
  ]);
});

test('the pauses between retries grow to half a minute, until something arrives', async () => {
  // Each failure doubles the pause: the sixth would be 32 seconds and is capped at 30. The last
  // `run` delivers a frame, which resets the count, so the pause is 1000 again.
  answerWith(run, '', 500, 429, 408, '', '', run);
  const { pauses } = await followTurn();
  expect(pauses).toEqual([1000, 2000, 4000, 8000, 16_000, 30_000, 30_000, 1000]);
});

test.each<[string, (string | number)[], object]>([
  ['a refused turn', [400], { willRetry: false, requestDispatched: true, httpStatus: 400 }],
  ['a connection lost before the run is known', [''], { willRetry: false, requestDispatched: true }],
  ['a run that doesn’t exist any more', [run, 404], { willRetry: false, httpStatus: 404 }],
])('%s isn’t retried', async (_, answers, expected) => {
  answerWith(...answers);
  const { errors } = await followTurn();
  // In the third case, the cut after `run` is reported first, with a retry. Only the last error is
  // final.
  expect(errors.at(-1)).toMatchObject(expected);
  expect(jest.getTimerCount()).toBe(0);
});

test('the request contains its origin and the earlier conversation', async () => {
  answerWith('data: [DONE]\n\n');
  await followTurn();
  // Fields that aren't listed are ignored, but the array's length must match, so this also proves
  // that there was just one request.
  expect(service.received).toMatchObject([
    {
      body: {
        message: 'Book a table',
        clientUserMessageId: 'm1',
        selectedMeetingIds: ['meeting-1'],
        origin: 'voice',
        questionnaireAnswer: { requestId: 'r1', answers: { time: '8 pm' } },
        conversationContext: [{ role: 'user', content: 'I am hungry' }],
      },
    },
  ]);
});

test('after a turn is detached during a pause, nothing more is reported or requested', async () => {
  answerWith(run);
  const onFrame = jest.fn();
  await new Promise<void>((resolve) => {
    const turn = startHarnessTurn(request, {
      onFrame,
      onError: () => {
        turn.detach();
        resolve();
      },
    });
  });
  expect(onFrame).toHaveBeenCalledTimes(1);
  expect(jest.getTimerCount()).toBe(0);
});

test('without a session, the turn is never sent', async () => {
  // A request would be answered with "[DONE]" and leave `errors` empty, so the test would fail.
  answerWith();
  await supabase.auth.signOut({ scope: 'local' });
  setCachedSession(null);
  const { errors } = await followTurn();
  expect(errors).toMatchObject([
    { message: 'Not authenticated', requestDispatched: false, willRetry: false },
  ]);
});
