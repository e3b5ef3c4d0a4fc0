// Simulates the routes for voice calls with GPT-Live, including the tasks that its model delegates.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { sendEvents } from '../../core/eventStream';
import { readFields, readList, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { conversations } from '../../records/conversations';
import { type LiveSession, liveSessions } from '../../voice/gemini/liveSessions';
import { type GptCall, openGptCall, SEARCH_TOOL } from '../../voice/gpt/gptCall';
import { TYPED_PREFIX } from '../../voice/gpt/gptModel';
import { describeSources, readSources, searchSources } from '../../voice/liveSources';
import { voiceChats } from '../../voice/voiceChats';

const MODEL_NAME = 'openai/gpt-live';

const gptLive: Area = (app, service) => {
  const { testSetupOf } = liveSessions(service);
  // Ended calls stay in this list, so the GET route at the end can still show them. New ones are
  // added at the end, which makes the last match the latest call.
  const sessions: { userId: string; call: GptCall; scope: LiveSession['scope'] }[] = [];
  const sessionsOf = (id: unknown) => sessions.filter(({ userId }) => userId === id);

  // Without this, a deleted user's open call would go on, since the list itself isn't cleared.
  service.onDeletedUser(({ id }) => {
    for (const { call } of sessionsOf(id)) call.end();
  });
  // An open event stream would keep its connection busy while the server shuts down, so calls are
  // ended before closing begins.
  app.addHook('preClose', async () => {
    for (const { call } of sessions) call.end();
  });

  async function readInSession(request: FastifyRequest) {
    const { account } = await service.senders.requireSession(request);
    const body = readFields(request.body);
    // Searches only the user's own calls. An unknown id, another user's call and an ended one all
    // get the same 404.
    const session = sessionsOf(account.id).find(({ call }) => call.id === body.sessionId);
    if (!session || session.call.isEnded())
      throw new ServiceError(404, 'SESSION_NOT_FOUND', 'The call has ended');
    // A function, so that the scope is read when it is called. The context route replaces the
    // scope first and then describes the new sources; a list made here would still hold the old
    // ones.
    const sources = () => Object.values(readSources(service, account, session.scope)).flat();
    return { body, session, sources };
  }

  app.post('/api/gpt-live/sessions', async (request, reply) => {
    const { account } = await service.senders.requireSession(request);
    const body = readFields(request.body);
    const chat = conversations(service).requireChat(account.id, body.chatId);
    // With the `m` flag, `^` matches at the start of any line, so the audio section may stand
    // anywhere in the offer. A bad offer is refused before a call is opened.
    if (!/^m=audio/m.test(readText(body.sdp)))
      throw new ServiceError(400, 'INVALID_OFFER', 'The offer has no audio');

    const call = await openGptCall(body, {
      chatId: chat.id,
      // Read anew at each use, so a line added through `/local/gpt-live` during the call is heard
      // as well.
      linesToHear: () => testSetupOf(account.id).linesToHear,
      store: (turn) => voiceChats(service).store(chat, turn, MODEL_NAME),
    });
    const meetingIds = readList(body.selectedMeetings).map((meeting) => readText(readFields(meeting).id));
    // Listed only after opening has succeeded, so the other routes never find a call that failed
    // to open.
    sessions.push({
      userId: account.id,
      call,
      scope: { projectIds: readTexts(body.projectIds), meetingIds },
    });
    // An app that disappears sends no request to end the call, but its stream of events (`monitor`) closes.
    if (reply.raw.destroyed) return call.end();
    // A connection that closed while the call was being opened emits no further `close`, which is
    // why that case is handled just before. From here, closing the stream ends the call.
    reply.raw.on('close', call.end);
    await sendEvents(reply, call.monitor, 'application/x-ndjson');
  });

  app.post('/api/gpt-live/context', async (request) => {
    const { body, session, sources } = await readInSession(request);
    // The app sends either a typed text or the selected sources.
    const transcript = readText(body.text);
    // A typed text returns early and leaves the selected sources as they are. It is saved under a
    // new key as a turn of the user, and the prefix is added only to what the app gets back, not
    // to the saved words.
    if (transcript) {
      session.call.save({ key: randomUUID(), role: 'user', transcript });
      return { context: TYPED_PREFIX + transcript };
    }
    session.scope = { projectIds: readTexts(body.projectIds), meetingIds: readTexts(body.meetingIds) };
    return { context: describeSources(sources()) || 'The user has selected no sources.' };
  });

  app.post('/api/gpt-live/delegate', async (request) => {
    const { body, session, sources } = await readInSession(request);
    // Delegations belong to one call, so an id from another call is not found.
    const delegation = session.call.delegations.get(readText(body.delegationId));
    if (!delegation) throw new ServiceError(404, 'DELEGATION_NOT_FOUND', 'There is no such delegation');
    // The app gets either a task that it has to perform itself, or the result of a search ("lookup_result").
    if (delegation.name !== SEARCH_TOOL) return delegation;
    // Searches the sources selected now, which may differ from those at the time of the
    // delegation. In the result, `source` becomes `title` and `text` becomes `excerpt`.
    const { status, evidence } = searchSources(sources(), readText(delegation.args.query));
    return {
      name: 'lookup_result',
      args: { status, evidence: evidence.map(({ source, text }) => ({ title: source, excerpt: text })) },
    };
  });

  app.post('/api/gpt-live/end', async (request) => {
    // The lookup refuses ended calls, so ending the same call a second time gives a 404.
    (await readInSession(request)).session.call.end();
    return {};
  });

  service.docs.describeTestRoute(
    'POST /local/gpt-live',
    `controls a user's GPT-Live calls. The simulated model reacts to the same words as with Gemini Live
    for: the user's id
    hears: a line to add to the option callHears
    fault: "drop" ends the stream of the open call`,
  );
  app.post('/local/gpt-live', async (request) => {
    const { for: userId, hears, fault } = readFields(request.body);
    const testSetup = testSetupOf(readText(userId));
    // Writes to the same setup as the Gemini route, so a line added here belongs to the user and
    // not to one kind of call.
    if (hears) testSetup.linesToHear = [...(testSetup.linesToHear ?? []), readText(hears)];
    if (fault !== 'drop') return {};
    // Looks at the latest call alone: if that one has ended, the answer is 409, even if an earlier
    // one is still open.
    const call = sessionsOf(userId).at(-1)?.call;
    if (!call || call.isEnded()) throw new ServiceError(409, 'NO_CALL', 'No call is open');
    // Ends the stream without an error, as a serverless function does at its time limit.
    call.monitor.end();
    return {};
  });

  service.docs.describeTestRoute(
    'GET /local/gpt-live?for=',
    'the calls of the user with this id, and what the app has sent in them',
  );
  // Ended calls are included. `isOpen` is reported separately from `isEnded`, as each is asked of
  // the call itself.
  app.get<{ Querystring: { for?: string } }>('/local/gpt-live', async ({ query }) =>
    sessionsOf(query.for).map(({ call }) => ({
      request: call.request,
      isEnded: call.isEnded(),
      isOpen: call.isOpen(),
      ...call.received,
    })),
  );
};

export default gptLive;
