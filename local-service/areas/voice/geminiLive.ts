// Simulates the routes for voice calls with Gemini Live.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { readFields, readList, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { originOf } from '../../records/files';
import { liveSessions } from '../../voice/gemini/liveSessions';
import { serveLiveSocket } from '../../voice/gemini/liveSocket';
import { ALL_MEETINGS, describeSources, readSources, searchSources } from '../../voice/liveSources';
import { voiceChats } from '../../voice/voiceChats';
import { profiles } from '../account/profiles';

const SOCKET_PATH = '/api/gemini-live/socket';
const MODEL_NAME = 'google/gemini-live';

const geminiLive: Area = (app, service) => {
  const sessions = liveSessions(service);
  const { findOrCreate, store } = voiceChats(service);
  /** By the user's id followed by the id of the call's session, or else of its first turn. */
  const chatIdsByCall = new Map<string, string>();

  // Enough for routes that must work without a running session, such as saving turns after a call;
  // the others use `readInSession`.
  async function readRequest(request: FastifyRequest) {
    const { account } = await service.senders.requireSession(request);
    return { account, body: readFields(request.body) };
  }

  /** The `sessionScopeToken` changes whenever the user selects other sources, so requests from before are refused. */
  async function readInSession(request: FastifyRequest) {
    const { account, body } = await readRequest(request);
    // The session is looked up together with the account's id, so a session id alone is not enough
    // to use it.
    const session = sessions.require(account.id, body.sessionId);
    if (session.isEnded || session.scopeToken !== body.sessionScopeToken)
      throw new ServiceError(403, 'INVALID_SCOPE', 'The session has ended, or its scope has changed');
    return { account, body, session };
  }

  // Starts a call. The app takes the returned `token` to the socket, and the `sessionScopeToken`
  // to the context and tool routes.
  app.post('/api/gemini-live/token', async (request) => {
    const { account, body } = await readRequest(request);
    // The app sends meetings as objects here, but only their ids are kept; the context route gets
    // plain ids.
    const scope = {
      projectIds: readTexts(body.projectIds),
      meetingIds: readList(body.selectedMeetings).map((meeting) => readText(readFields(meeting).id)),
    };
    const profile = profiles(service).find(({ id }) => id === account.id);
    // An empty voice counts as none, so the choice falls to the profile's voice and then to the
    // default.
    const voice = readText(body.voice) || profile?.gemini_live_voice || 'Zephyr';
    const session = sessions.startSession({ userId: account.id, request: body, voice, scope });
    const token = `auth_tokens/${randomUUID()}`;
    // Must be stored before the response, since the socket route finds the session by this token
    // alone.
    sessions.sessionsByToken.set(token, session);
    const { contexts, meetings } = readSources(service, account, scope);
    return {
      sessionId: session.id,
      sessionScopeToken: session.scopeToken,
      voice,
      wsUrl: originOf(request).replace(/^http/, 'ws') + SOCKET_PATH,
      token,
      toolCapabilities: { searchContexts: contexts.length > 0, searchMeetings: meetings.length > 0 },
      contextInstruction: `${readText(body.systemInstruction)}\n\n${describeSources([...contexts, ...meetings])}`,
    };
  });

  app.get<{ Querystring: { access_token?: string } }>(
    SOCKET_PATH,
    { websocket: true },
    (socket, { query }) => {
      const token = readText(query.access_token);
      const session = sessions.sessionsByToken.get(token);
      // Removed before the session is checked, so a token works for one connection at most;
      // reconnecting takes a new one from the token route.
      sessions.sessionsByToken.delete(token);
      if (session && !session.isEnded) serveLiveSocket(socket, session, sessions);
      else socket.close(1008, 'The token is unknown, or was used');
    },
  );

  app.post('/api/gemini-live/bootstrap', async (request) => {
    const { account, body } = await readRequest(request);
    const { chat, created } = findOrCreate(account.id, body);
    return { chatId: chat.id, title: chat.title, created };
  });

  app.post('/api/gemini-live/context', async (request) => {
    const { account, body, session } = await readInSession(request);
    const meetingIds = body.searchAllMeetings === true ? [ALL_MEETINGS] : readTexts(body.sessionMeetingIds);
    // The new scope and the new token belong together: from here on, a tool request with the
    // previous token gets a 403, so it can't search the new sources in the belief that they are
    // the old ones. The app has to continue with the token from this response.
    session.scope = { projectIds: readTexts(body.sessionProjectIds), meetingIds };
    session.scopeToken = randomUUID();
    const { contexts, meetings } = readSources(service, account, session.scope);
    return {
      contextText: describeSources([...contexts, ...meetings]) || 'The user has selected no sources.',
      sessionScopeToken: session.scopeToken,
    };
  });

  app.post('/api/gemini-live/tools/execute', { config: { changesNothing: true } }, async (request) => {
    const { account, body, session } = await readInSession(request);
    const { contexts, meetings } = readSources(service, account, session.scope);
    const query = readText(readFields(body.toolArgs).query);
    // Any tool name other than `search_meetings` searches the contexts. The name is returned as it
    // came, so the app can match the response to its call.
    const response = searchSources(body.toolName === 'search_meetings' ? meetings : contexts, query);
    return { functionResponse: { name: body.toolName, response } };
  });

  // Needs no live session, so the app can still save the last turns after the call has ended. It
  // may send a call in several batches, which end up in one chat.
  app.post('/api/gemini-live/save', async (request) => {
    const { account, body } = await readRequest(request);
    // A turn's first client id becomes its key, and any role except `model` is stored as the
    // user's.
    const turns = readList(body.turns)
      .map(readFields)
      .map((turn) => ({
        key: readTexts(turn.clientTurnIds)[0] ?? '',
        role: turn.role === 'model' ? ('model' as const) : ('user' as const),
        transcript: readText(turn.transcript),
        startedAt: readText(turn.timestamp),
      }));
    // The whole batch is checked before the first turn is stored, so one incomplete turn rejects
    // all of them. It also guarantees that a first turn exists for the key below.
    if (turns.length === 0 || turns.some(({ key, transcript }) => !key || !transcript))
      throw new ServiceError(400, 'INVALID_TURNS', 'Every turn needs an id and words');

    // The account's id is part of the key, so two users whose calls share an id don't get each
    // other's chat.
    const callKey = account.id + readText(body.sessionId, turns[0]?.key);
    // A chat named by the app comes first, then the one remembered for this call. If the first
    // batch names none and creates a chat, the second batch with the same session id therefore
    // goes to that chat too.
    const { chat, created } = findOrCreate(
      account.id,
      { chatId: body.chatId ?? chatIdsByCall.get(callKey) },
      'Voice Conversation',
    );
    chatIdsByCall.set(callKey, chat.id);
    // Turns are stored in the order in which they were sent. `liveTurnKey` lets the app match each
    // stored message to its own turn.
    const messages = turns.map((turn) => {
      const { id, role, content, created_at, voice_metadata, model_used } = store(chat, turn, MODEL_NAME);
      return {
        id,
        role,
        content,
        createdAt: created_at,
        voiceMetadata: voice_metadata,
        modelName: model_used,
        liveTurnKey: turn.key,
      };
    });
    return { chatId: chat.id, title: chat.title, created, messages };
  });

  app.post('/api/gemini-live/end', async (request) => {
    const { account, body } = await readRequest(request);
    // Only marks the session: from then on `readInSession` refuses it, and an unused socket token
    // for it no longer connects.
    sessions.require(account.id, body.sessionId).isEnded = true;
    return {};
  });
};

export default geminiLive;
