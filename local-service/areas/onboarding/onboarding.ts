// Simulates the routes for the first conversation with a new user. It ends by creating a context and some recipes.

import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyRequest } from 'fastify';
import { type Fields, readFields, readList, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { appConnections } from '../../records/appConnections';
import { contexts } from '../../records/contexts';
import { nextResponse, textsIn } from '../../records/onboardingScript';
import { recipes, slugOf } from '../../records/recipes';
import { profiles } from '../account/profiles';

/**
 * Creating the context and recipes is immediate here, so the wait gives the app time to show its
 * progress.
 */
const GENERATION_TAKES_MS = 1500;
/**
 * Matched by position with the recipes of the script, so a further recipe there needs an icon
 * here.
 */
const RECIPE_ICONS = ['📅', '✉️'];

/**
 * `appStatuses` maps an app, spelled as the onboarding spells it, to the state of its connection.
 * It fills up during the conversation and is reported when the context is generated.
 */
type Session = { userId: string; appStatuses: Map<string, string> };

/**
 * Starts with `voice/start`, which opens a session. The other session routes need its id: they
 * chat, connect apps and finally generate the context and recipes. The user's state is kept apart
 * from the sessions, because it has to be known before and after a conversation.
 */
const onboarding: Area = (app, service) => {
  const states = service.memory.createMap<string>();
  const sessions = new Map<string, Session>();
  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;
  const profileOf = (userId: string) => profiles(service).find(({ id }) => id === userId);

  service.docs.describeTestUserOption(
    'onboarding: "completed" | "skipped" | "needed"',
    'the state of the onboarding (default: "completed"); users who sign up in the app need it',
  );
  // Test users skip the conversation unless a test asks for it.
  service.onNewUser(({ id }, options) => states.set(id, readText(options.onboarding, 'completed')));

  // Registers a route that works on a session. It reads the body, requires a signed-in user and
  // finds the session, so the handlers can rely on having one that belongs to this user.
  const addSessionRoute = (
    path: string,
    handle: (session: Session, body: Fields, request: FastifyRequest) => unknown,
  ) =>
    app.post(`/api/onboarding/${path}`, async (request) => {
      const body = readFields(request.body);
      const userId = await userIdOf(request);
      const session = sessions.get(readText(body.sessionId));
      // One comparison covers two cases: an unknown session has no user id, and another user's has
      // a different one. Both get the same answer.
      if (session?.userId !== userId) throw new ServiceError(404, 'NOT_FOUND', 'There is no such session');
      return handle(session, body, request);
    });

  // Asks for a link to connect the app and records the state under the original spelling. A later
  // result for "google_calendar" then replaces this entry instead of adding a second one.
  function suggestApp({ userId, appStatuses }: Session, slug: string, request: FastifyRequest) {
    // The onboarding writes "google_calendar", the list of apps "googlecalendar".
    const redirectUrl = appConnections(service).linkFor(request, userId, slug.replaceAll('_', ''));
    // Without a link, the app is connected already.
    appStatuses.set(slug, redirectUrl ? 'pending' : 'connected');
    return { app: slug, redirectUrl };
  }

  // Runs a tool call, whether it comes from the scripted chat or directly from the app. Suggesting
  // an app returns its link, while the other tools return only the confidence, which is undefined
  // if it wasn't given.
  function runTool(session: Session, name: string, args: Fields, request: FastifyRequest): Fields {
    if (name === 'suggest_connection') return suggestApp(session, readText(args.app), request);
    if (name === 'mark_connection_result') session.appStatuses.set(readText(args.app), readText(args.status));
    // For "generate_artifacts", this is how well the model knows the user.
    return { confidence: args.confidence };
  }

  app.get('/api/user/onboarding', async (request) => {
    const state = states.get(await userIdOf(request));
    // A user without a stored state is neither completed nor skipped, so the onboarding is still
    // ahead.
    return { onboarding_enabled: true, completed: state === 'completed', skipped: state === 'skipped' };
  });

  app.post('/api/user/onboarding', async (request) => {
    const userId = await userIdOf(request);
    const { skipped, preferred_language } = readFields(request.body);
    // Only an explicit true changes the state. The language is saved in either case, as "en" if
    // none was sent.
    if (skipped === true) states.set(userId, 'skipped');
    profiles(service).update(({ id }) => id === userId, {
      preferred_language: readText(preferred_language, 'en'),
    });
    return { success: true };
  });

  app.get('/api/user/onboarding/profile', async (request) => {
    // The empty object covers a user without a profile. Both values are then undefined and drop
    // out of the JSON.
    const { display_name, preferred_language } = profileOf(await userIdOf(request)) ?? {};
    return { display_name, preferred_language };
  });

  app.post('/api/onboarding/voice/start', async (request) => {
    const userId = await userIdOf(request);
    const sessionId = randomUUID();
    sessions.set(sessionId, { userId, appStatuses: new Map() });
    // "Asha Verma" gives "Asha".
    return { sessionId, firstName: profileOf(userId)?.display_name?.split(' ')[0] };
  });

  addSessionRoute('tools/execute', (session, { toolName, toolArgs }, request) => ({
    status: 'ok',
    ...runTool(session, readText(toolName), readFields(toolArgs), request),
  }));

  // The body itself holds `app` and `status`, so it can stand in for the tool's arguments.
  addSessionRoute('tools/connection-result', (session, body, request) => ({
    status: 'ok',
    ...runTool(session, 'mark_connection_result', body, request),
  }));

  // Does the same as the tool "suggest_connection", for an app that is chosen outside the chat.
  addSessionRoute('connections/authorize', (session, body, request) =>
    suggestApp(session, readText(body.app), request),
  );

  // The reply depends on the messages sent with the request, since the session keeps no history.
  // The client must send the whole conversation each time.
  addSessionRoute('chat', (session, { messages, languageCode }, request) => {
    const userTexts = readList(messages)
      .map(readFields)
      .filter(({ role }) => role === 'user')
      .map(({ content }) => readText(content));
    // Each line of the response is an event, the last one a tool call.
    const { tool, args, words } = nextResponse(userTexts, readText(languageCode));
    // Splits before each space and keeps it, so "Tell me more" becomes "Tell", " me" and " more",
    // and joining the pieces restores the text. The tool runs while the events are built, so its
    // effect on the session comes with the reply.
    return [
      ...words.split(/(?= )/).map((value) => ({ type: 'text_delta', value })),
      { type: 'tool_event', event: { type: tool, ...runTool(session, tool, args, request) } },
    ]
      .map((event) => JSON.stringify(event))
      .join('\n');
  });

  app.get<{ Querystring: { limit?: string } }>('/api/recipes', async (request) => {
    const userId = await userIdOf(request);
    const ownRecipes = recipes(service).recipes.rows(({ user_id }) => user_id === userId);
    // Rows are in the order of their creation, so reversing them puts the newest first before the
    // limit is applied.
    return { recipes: ownRecipes.toReversed().slice(0, Number(request.query.limit) || 20) };
  });

  // Every request creates another context, so the app must send only one.
  addSessionRoute('generate', async ({ userId: user_id, appStatuses }, { transcript, languageCode }) => {
    // Checked before the wait, so an empty conversation is refused at once and creates nothing.
    if (readList(transcript).length === 0)
      throw new ServiceError(400, 'EMPTY_TRANSCRIPT', 'Nothing has been said');
    await wait(GENERATION_TAKES_MS);
    const lines = textsIn(readText(languageCode));
    const project = contexts(service).projects.insert({ ...lines.context, user_id, icon: '💼' });
    // The description also serves as the prompt, and the slug is derived from the title.
    const createdRecipes = lines.recipes.map((recipe, index) =>
      recipes(service).recipes.insert({
        ...recipe,
        user_id,
        prompt_template: recipe.description,
        icon: RECIPE_ICONS[index],
        slug: slugOf(recipe.title),
      }),
    );
    // Set only after the context and recipes exist, so a failure before this point doesn't mark
    // the onboarding as completed.
    states.set(user_id, 'completed');
    // The app can open what was created by these ids. Each app carries its status because the list
    // also includes connections that are still pending.
    return {
      languageCode,
      projectIds: [project.id],
      recipeIds: createdRecipes.map(({ id }) => id),
      connectedApps: [...appStatuses].map(([slug, status]) => ({ app: slug, status })),
    };
  });
};

export default onboarding;
