// Simulates the routes for agent turns, in which the assistant works with the user's connected apps. This work is a
// "run", which the app polls if it loses the connection.

import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Run } from '../../assistant/run';
import { readUserMessage, turns } from '../../assistant/turns';
import { sendEvents } from '../../core/eventStream';
import { readFields, readList, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { conversations } from '../../records/conversations';

/**
 * Both polling routes answer in this shape, where the text of a run is called `content`.
 */
const describe = ({ id, status, text }: Run) => ({ id, status, content: text });

const agent: Area = (app, service) => {
  const { senders } = service;
  const { requireChat } = conversations(service);
  const turnStore = turns(service);
  /** In `memory`, so that the test option `readsLag` hides a new run for a while. */
  const agentRuns = service.memory.createMap<true>();

  // Both agent routes share this handler. It checks the session and then the chat before it starts
  // anything, so a request for another user's chat leaves no run behind.
  const startTurn = async (request: FastifyRequest, reply: FastifyReply) => {
    const { account } = await senders.requireSession(request);
    const { messages, chatId, agentModel } = readFields(request.body);
    const chat = requireChat(account.id, chatId);
    // The request carries a list of messages, but the turn answers the last one from the user: of
    // user, assistant, user it takes the third.
    const { content, attachments, recipeMetadata } = readFields(
      readList(messages).findLast((message) => readFields(message).role === 'user'),
    );
    // There is no `await` between this check and the start below, so two requests that arrive
    // together can't both pass it.
    if (turnStore.liveRunOf(chat)) {
      throw new ServiceError(409, 'CHAT_BUSY', 'Another turn is still running in this chat');
    }
    const run = turnStore.start(request, {
      account,
      chat,
      userMessage: readUserMessage(content, attachments, recipeMetadata),
      model: readText(agentModel),
      isAgent: true,
    });
    // The mark by which the polling routes recognize the run. Without it, they would answer as if
    // there were no such run.
    agentRuns.set(run.id, true);
    // Headers go out before the first event, so the id has to be set before the stream begins. The
    // app needs it to ask for the run later.
    reply.header('x-run-id', run.id);
    return sendEvents(
      reply,
      run.follow((frame) => `data: ${JSON.stringify(frame)}\n\n`),
    );
  };
  app.post('/api/agent', startTurn);
  app.post('/api/agent/openai', startTurn);

  app.get<{ Querystring: { chatId?: string } }>('/api/chat/active-run', async (request) => {
    const { account } = await senders.requireSession(request);
    const run = turnStore.liveRunOf(requireChat(account.id, request.query.chatId));
    // The live run of the chat may have been started elsewhere, without a mark. It is then left
    // out here, although it makes the chat busy for a new agent turn.
    return run && agentRuns.get(run.id) ? describe(run) : {};
  });

  app.get<{ Params: { id: string } }>('/api/chat/runs/:id', async (request) => {
    const { account } = await senders.requireSession(request);
    const run = turnStore.find(request.params.id, account);
    // A run without the mark gets the same answer as an unknown id.
    if (!run || !agentRuns.get(run.id)) throw new ServiceError(404, 'RUN_NOT_FOUND', 'There is no such run');
    return describe(run);
  });
};

export default agent;
